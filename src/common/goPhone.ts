import { dial } from '@/phone/dialler'
import { usePermissionState } from '@/store/permissionState'

/** Calls a number, once the user has allowed the app to. */
export async function goPhone(number: string | number) {
  if ((await usePermissionState().requestPermissions('CALL_PHONE')) === 1) await dial(String(number))
}
