/**
 * A QR code as the address of a picture, drawn as lines: sharp at every size. The lowest level of correction has the
 * largest dots, the highest bears a mark in its middle.
 */
export async function qrPicture(text: string, colour = '#000000', level: 'L' | 'M' | 'H' = 'M') {
  const { toString } = await import('qrcode')
  const drawing = await toString(text, { type: 'svg', margin: 1, errorCorrectionLevel: level, color: { dark: colour } })
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`
}

/** The same as a PNG picture of so many pixels, for the album and for canvases. */
export async function qrPhoto(text: string, width = 800) {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, { width, margin: 1 })
}
