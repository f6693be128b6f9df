import { layer } from '@/frame'
import { keepFile } from '@/phone/files'

export interface Cropped {
  path: string
  /** In pixels. */
  width: number
  height: number
}
interface Part {
  left: number
  top: number
  width: number
  height: number
}

/** Copies a part of a picture into a file of its own, whose longest side has at most so many pixels. */
export async function cropPicture(picture: HTMLImageElement, part: Part, most: number): Promise<Cropped> {
  const shrink = Math.min(1, most / Math.max(part.width, part.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(part.width * shrink))
  canvas.height = Math.max(1, Math.round(part.height * shrink))
  const { width, height } = canvas
  const context = canvas.getContext('2d')!
  // JPEG knows no transparency: without this it turns black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, width, height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, part.left, part.top, part.width, part.height, 0, 0, width, height)
  const content = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.95))
  if (!content) throw new Error('no picture')
  return { path: keepFile(content, 'avatar.jpg'), width, height }
}

/** Lets the user choose a part of a local picture; nothing when he gives up. */
export async function askPart(path: string, settings: { most: number; free?: boolean }) {
  const { default: CropPicture } = await import('./CropPicture.vue')
  return layer<Cropped>(CropPicture, { path, ...settings })
}
