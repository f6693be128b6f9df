import { requestOpenApi } from '@/server/openApi'
import { getSign } from '@/server/signs'

/** "0" visit, "1" call, "2" consult, "3" share, "4" follow. */
export type UseKind = '0' | '1' | '2' | '3' | '4'

/** One line of the usage log. */
export interface DailyLogRecord {
  id: string
  operationName: string
  operationTitle: string
  operationType: UseKind
  operationUrl: string | null
  /** The record concerned, mostly a car. */
  operationId: string | null
  operationBy: string
  operationRole: string | null
  operationSource: string
  operationDate?: string
  wholesaleWeb?: string
  wholesaleType: string | null
  wechatType: string | null
  marketId: string | null
  merchantId: string | null
  accessSeconds: number | string | null
  shareId: string | null
  userConsult?: string | null
  userFriendsMobile?: string | null
  roleType: string | null
  deviceId: string
}

/** Quiet: fails without a word, so the caller must catch. */
export const upWechatLog = (record: Partial<DailyLogRecord>) =>
  requestOpenApi('/wechatUser/upWechatLog', { ...record, sign: getSign() }, 'POST', false)

/** Keeps a share record (JSON text) under its share id. */
export const shortUrlUp = (record: { shortId: string; shortContent: string }) =>
  requestOpenApi('/wechatUser/shortUrlUp', { sign: getSign(), ...record })
