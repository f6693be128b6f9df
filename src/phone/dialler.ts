import { toast } from '@/frame'
import { usePermissionState } from '@/store/permissionState'

import { standIn } from './native'
import { noted } from './panel'

/** A field may hold several numbers. */
async function oneOf(text: string) {
  const numbers = text.split(/[,，;；、/]/).filter((part) => /\d/.test(part))
  if (numbers.length < 2) return numbers[0]?.trim()
  const { chooseRow } = await import('@/composables/asks')
  const row = await chooseRow(
    '请选择电话',
    numbers.map((lable) => ({ lable: lable.trim() })),
  )
  return row?.lable
}
/** Calls a number, once the user has allowed the app to. */
export async function goPhone(text: string | number) {
  if (!/\d/.test(String(text))) return toast('暂无电话')
  const number = await oneOf(String(text))
  if (!number) return
  if ((await usePermissionState().requestPermissions('CALL_PHONE')) !== 1) return
  if (standIn) return noted('call', number)
  location.href = `tel:${encodeURIComponent(number)}`
}
