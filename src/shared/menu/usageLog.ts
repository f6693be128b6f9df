import { type DailyLogRecord, upWechatLog, type UseKind } from '@/api/wechatUser'
import { getYMDHMSCommon } from '@/common/dates'
import { setSessionid } from '@/common/ids'
import { config } from '@/config'
import { sys } from '@/phone/device'
import { me } from '@/session/me'
import { marketSide, merchantSide, power } from '@/session/power'
import { shopRole } from '@/session/shopRole'

/** Describes the phone in log entries. */
export function getSystemInfoStr() {
  const { platform, brand, model, system } = sys()
  return [brand, model, platform, system].filter(Boolean).join(' ')
}

/** Quiet: tells whether the entry was stored, and most callers do not ask. */
const send = (record: Partial<DailyLogRecord>) =>
  upWechatLog(record).then(
    () => true,
    () => false,
  )

/** What every entry holds. */
const base = () => ({
  id: setSessionid(),
  operationBy: me.userId ?? '',
  operationRole: marketSide() ? '1' : merchantSide() ? '2' : '3',
  roleType: marketSide() ? '0' : merchantSide() ? '1' : null,
  operationSource: '3',
  wechatType: null,
  shareId: null,
  userFriendsMobile: null,
  deviceId: getSystemInfoStr(),
})

/**
 * Logs the use of a menu.
 * @param breadcrumb the labels of the pages that lead there, joined by "-"
 * @param dealersOnly logs market and merchant roles only
 */
export function setDailyLogMenu(name: string, breadcrumb = '', seconds: number | null = null, dealersOnly = false) {
  if (!name || !me.userId || (dealersOnly && !marketSide() && !merchantSide())) return
  // Above the markets, a visit of a top menu counts for one market that is set apart for it.
  const fallback = power('market') && breadcrumb && !breadcrumb.includes('-') && seconds === null
  void send({
    ...base(),
    operationName: name,
    operationTitle: breadcrumb || name,
    wholesaleWeb: '0',
    operationType: '0',
    operationUrl: null,
    operationId: null,
    marketId: me.marketId ?? (fallback ? config.dailyLogDefaultMarketId : null),
    merchantId: me.merchantId,
    wholesaleType: '0',
    accessSeconds: seconds,
    userConsult: null,
    operationDate: getYMDHMSCommon(),
  })
}

export interface LoggedUse {
  name: string
  title?: string | null
  type: UseKind
  /** Address of the page, such as "app:/pages/carWholesale/whoLesaleList/whoLesaleList". */
  url?: string | null
  /** The record concerned, mostly a car. */
  id?: string | null
  wholesaleType?: string | null
  seconds?: number | null
  consult?: string | null
  date?: string | null
  marketId?: string | null
  merchantId?: string | null
  /** Logs every role; otherwise market and merchant roles only. */
  everyRole?: boolean
  /** "1" when the use concerns wholesale; read from the name when absent. */
  wholesale?: '0' | '1' | null
}

/** Logs an operation, with what it was about. */
export function setDailyLogNew(use: LoggedUse) {
  if (!use.name || (!use.everyRole && !marketSide() && !merchantSide())) return
  void send({
    ...base(),
    operationName: use.name,
    operationTitle: use.title || use.name,
    wholesaleWeb: use.wholesale || (use.name.includes('批售') ? '1' : '0'),
    operationType: use.type,
    operationUrl: use.url || null,
    operationId: use.id || null,
    marketId: use.marketId || me.marketId,
    merchantId: use.merchantId || me.merchantId,
    wholesaleType: use.wholesaleType || null,
    accessSeconds: use.seconds ?? null,
    userConsult: use.consult || null,
    operationDate: use.date || getYMDHMSCommon(),
  })
}

export interface LoggedShare {
  name: string
  title: string
  type: UseKind
  page: { shareUrlLogo?: string; shareUrlTitle?: string; pagePath?: string }
  shareId?: string | null
  seconds?: number | string | null
  id?: string | null
  wholesaleType?: string | null
}

/** Logs a share, or a visit of something that can be shared. False when it was not stored: its link leads nowhere then. */
export async function buriedPointsCommon(share: LoggedShare) {
  if (!share.name || !share.title || !share.type || !share.page) return false
  const { operationRole = null, wechatType = null, roleType = null } = shopRole() ?? {}
  const { seconds } = share
  return send({
    id: (share.type === '3' && share.shareId) || setSessionid(),
    shareId: share.shareId || null,
    operationName: share.name,
    operationTitle: share.title,
    operationType: share.type,
    operationUrl: JSON.stringify(share.page),
    operationId: share.id || null,
    marketId: me.marketId,
    merchantId: me.merchantId,
    operationBy: me.userId ?? '',
    operationRole,
    wechatType,
    roleType,
    wholesaleType: share.wholesaleType || null,
    operationSource: { 营销神器: '5', 获客名片: '4' }[share.name] ?? '3',
    accessSeconds: share.type === '0' && (seconds || seconds === 0) ? Number(seconds) : null,
    userConsult: null,
    deviceId: getSystemInfoStr(),
  })
}
