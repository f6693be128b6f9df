import { scanCode } from '@/phone/scanner'

/** Scans a bar or QR code with the camera. Nothing comes, and `done` is not called, when the user leaves the scanner. */
export async function readQrCode(done?: (text: string) => void) {
  const text = await scanCode()
  if (text) done?.(text)
  return text || undefined
}
