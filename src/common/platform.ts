import { toast } from '@/frame'
import { copyText } from '@/phone/clipboard'
import { sys } from '@/phone/device'

import { px2Rpx } from './device'

export { goPhone } from './goPhone'

export async function copyFun(text: string) {
  await copyText(text)
  toast('复制成功')
}

export function hideKeybord() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

export const statusBarHeightRpx = () => px2Rpx(sys().statusBarHeight)
