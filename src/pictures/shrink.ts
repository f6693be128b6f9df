import { download, removeFile } from '@/phone/files'
import { compressPicture, fileSize } from '@/phone/pictures'

export const MEGABYTE = 1_048_576

/** Frees a file that lives in the page alone; the phone's own files are not ours to remove. */
export const release = (path: string) => void (path.startsWith('blob:') && removeFile(path))

/** Shrinks a picture step by step until it fits the limit; gives the source when it never does. */
export async function compressImgK(path: string, quality = 90, limit = 1): Promise<string> {
  try {
    if ((await fileSize(path)) <= limit * MEGABYTE) return path
    for (let step = quality; step >= 1; step -= step > 10 ? 10 : 1) {
      const copy = await compressPicture(path, { quality: step })
      if ((await fileSize(copy)) <= limit * MEGABYTE) return copy
      release(copy)
    }
  } catch {
    // An unshrunk picture is better than none.
  }
  return path
}

/** Shrinks a picture once, by how far it exceeds the limit. */
export async function compressImgKK(path: string, _quality?: number, limit = 1): Promise<string> {
  try {
    const size = await fileSize(path)
    const quality = Math.round(((limit * MEGABYTE) / size) * 100)
    if (size > limit * MEGABYTE && quality >= 1 && quality <= 95) return await compressPicture(path, { quality })
  } catch {
    // As above.
  }
  return path
}

const pixels = (size: string | number) => Number.parseInt(String(size), 10)

/** A small copy of a local picture for a messenger. */
export const wdLocaCompressImage = (path: string, width = '100px', height = '100px') =>
  compressPicture(path, { quality: 10, width: pixels(width), height: pixels(height) }).catch(() => path)

/** A small copy of a picture on the network; fails when it cannot be had. */
export async function wdCompressImage(address: string, width = '100px', height = '100px', quality = 10) {
  const { status, path } = await download(address)
  if (status !== 200) throw new Error('图片下载失败')
  return compressPicture(path, { quality, width: pixels(width), height: pixels(height) })
}
