import { toast } from '@/frame'
import { copyText } from '@/phone/clipboard'
import { sys } from '@/phone/device'
import { dial } from '@/phone/dialler'
import { usePermissionState } from '@/store/permissionState'

import { px2Rpx } from './device'

/** Calls a number, once the user has allowed the app to. */
export async function goPhone(number: string | number) {
  if ((await usePermissionState().requestPermissions('CALL_PHONE')) === 1) await dial(String(number))
}

export async function copyFun(text: string) {
  await copyText(text)
  toast('复制成功')
}

export function hideKeybord() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

export const statusBarHeightRpx = () => px2Rpx(sys().statusBarHeight)
