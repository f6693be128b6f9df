import { makeUrlToHttps } from '@/common/texts'

export async function loadPicture(address: string) {
  const picture = new Image()
  // Without leave of its host a picture could be drawn, but the poster not saved.
  picture.crossOrigin = 'anonymous'
  picture.src = makeUrlToHttps(address)
  await picture.decode()
  return picture
}
