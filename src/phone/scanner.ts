import { askText, toast } from '@/frame'

import { ownPlugin, standIn } from './native'
import { nextAnswer, noted } from './panel'

// By its name: the package's own script brings a scanner for browsers with it, four times the size of this app's start.
const scanner = ownPlugin<{ scanBarcode(options: object): Promise<{ ScanResult: string }> }>('CapacitorBarcodeScanner')
const EVERY_KIND = 17
const BACK_CAMERA = 1
const ANY_ORIENTATION = 3

/** The text of one bar or QR code, undefined when the user gives up. */
export async function scanCode(): Promise<string | undefined> {
  if (standIn) {
    noted('scan')
    return nextAnswer('scan') ?? askText({ title: '扫码', hint: '条形码或二维码的内容' })
  }
  const { plugin } = await scanner()
  const { ScanResult } = await plugin
    .scanBarcode({
      hint: EVERY_KIND,
      cameraDirection: BACK_CAMERA,
      scanOrientation: ANY_ORIENTATION,
      scanInstructions: ' ',
      scanButton: false,
      scanText: ' ',
    })
    .catch((error: unknown) => {
      console.debug(error)
      return { ScanResult: '' }
    })
  return ScanResult || undefined
}

/** A damaged code may hold half a character, which no address can carry. */
function isWhole(text: string) {
  try {
    return !!encodeURIComponent(text)
  } catch {
    return false
  }
}

/** Scans a bar or QR code with the camera. Nothing comes, and `done` is not called, when the user leaves the scanner. */
export async function readQrCode(done?: (text: string) => void) {
  const text = await scanCode()
  if (text && !isWhole(text)) return void toast('二维码内容无法识别')
  if (text) done?.(text)
  return text || undefined
}
