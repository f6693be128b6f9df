import { toast } from '@/frame'

import { standIn } from './native'
import { noted } from './panel'

export async function copyText(text: string) {
  if (standIn) {
    noted('clipboard', text)
    // Not allowed without a secure address or a tap; the note stays.
    await navigator.clipboard?.writeText(text).catch(console.debug)
    return
  }
  const { Clipboard } = await import('@capacitor/clipboard')
  await Clipboard.write({ string: text })
}

export async function copyFun(text: string) {
  await copyText(text)
  toast('复制成功')
}
