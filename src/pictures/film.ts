import { keepFile, readFile } from '@/phone/files'

/** Bits a second: of the sound, which stays as it is, of pictures in which a face can still be known, and of good ones. */
const [SOUND, LEAST, GOOD] = [200_000, 600_000, 4_000_000]
const LONGEST_SIDE = 1280

/** A copy of a video that fits the limit in bytes. Fails for one that is too long, and on phones that cannot write it. */
export async function fitVideo(path: string, limit: number) {
  // Named one by one, so that the rest of the package stays out.
  const { BlobSource, BufferTarget, Conversion, Input, MP4, Mp4OutputFormat, Output, QTFF, Quality } =
    await import('mediabunny')
  const source = await readFile(path)
  const input = new Input({ formats: [MP4, QTFF], source: new BlobSource(source) })
  const bitrate = Math.min(GOOD, Math.round((limit * 8 * 0.9) / (await input.computeDuration())) - SOUND)
  const track = await input.getPrimaryVideoTrack()
  if (!track || bitrate < LEAST) throw new Error('too long')
  const sides = [await track.getDisplayWidth(), await track.getDisplayHeight()]
  const scale = Math.min(1, LONGEST_SIDE / Math.max(...sides))
  const [width, height] = sides.map((side) => Math.round((side * scale) / 2) * 2)
  const target = new BufferTarget()
  const conversion = await Conversion.init({
    input,
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tracks: 'primary',
    showWarnings: false,
    video: {
      width,
      height,
      fit: 'contain',
      codec: 'avc',
      // What encoders reckon with.
      frameRate: 30,
      forceTranscode: true,
      quality: new Quality({ bitrate, bitrateMode: 'constant' }),
    },
  })
  // What was said counts as much as what is seen.
  if (!conversion.isValid || conversion.discardedTracks.some(({ track: { type } }) => type === 'audio'))
    throw new Error('no copy')
  await conversion.execute()
  return keepFile(new File([target.buffer!], source.name.replace(/(\.\w+)?$/, '.mp4'), { type: 'video/mp4' }))
}
