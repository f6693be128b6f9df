import { type Check, checksWhen } from '@/composables/useForm'

interface Tagged {
  rFid: string
}
export const isMissing: Check<Tagged> = [({ rFid }) => !rFid.trim(), '请输入或读取rfid', 'rFid']
/** Cards have numbers of two lengths. */
export const isWrong: Check<Tagged> = [({ rFid }) => rFid && ![6, 8].includes(rFid.length), '输入的RFID有误', 'rFid']
/** A check of one tab alone. */
export const onTab = <T>(tab: number, check: Check<T>) =>
  checksWhen<T & { tab: number }>((record) => record.tab === tab, check)[0]!
/** So long no second binding is sent. */
export const GUARD = 6000
