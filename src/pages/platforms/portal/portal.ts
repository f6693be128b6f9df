import {
  getAutoHomeSale,
  getAutoHomeSaleById,
  getDealerId,
  getNetDealerId,
  getNetUnDealerId,
  getUnDealerId,
  type PortalAccount,
  type PortalRep,
} from '@/api/autohome'
import { states } from '@/common/codes'
import { chooseRow } from '@/composables/asks'
import { loading, toast } from '@/frame'
import type { RoleCode } from '@/session/power'
import { merchantSide, somePower } from '@/session/power'
import { updateUserInfo } from '@/shared/signIn/refresh'
import type { MarketService } from '@/store/service'

declare module '@/frame/events' {
  interface AppEvents {
    /** A portal account was bound. */
    updatalist: unknown
    /** Sales representatives were added to a portal account. */
    updateAutohomeMerchant: unknown
  }
}

/** The two ways on which the portal takes cars: for quick sales, and online. */
export type Channel = '1' | '2'
export const CHANNELS: Record<Channel, string> = { 1: '省心卖', 2: '网销车' }
export const NO_SERVICE = '请联系管理员开通市场相关服务'

const SWITCHES = { 1: 'isMarketSellAutohome', 2: 'isMarketNetAutohome' } as const
/** Those that a market has opened, online sales first. `all`: who stands above the markets sees both. */
export const portalChannels = (market: MarketService, all = false) =>
  (['2', '1'] as const).filter(
    (channel) => all || (market.isMarketAutohome === '1' && market[SWITCHES[channel]] === '1'),
  )

export const REVIEWS = states({
  0: ['待审核', 'waiting'],
  1: ['审核通过', 'done'],
  2: ['审核驳回', 'refused'],
  3: ['之家驳回', 'refused'],
})
/** Where a car stands at the portal itself. */
export const PORTAL_STATES: Record<string, string> = { 1: '上架', 2: '已售', 3: '审核中', 4: '审核未通过', 5: '下架' }
export const PRICES = ['0-5万', '5-10万', '10-20万', '20-30万', '30-50万', '50-100万', '100万以上']

// Accounts. The names of these calls tell nothing of what they do.
export const BIND = { 1: getDealerId, 2: getNetDealerId }
const UNBIND: Record<string, typeof getUnDealerId> = { 1: getUnDealerId, 2: getNetUnDealerId }

/** Ends the binding of this very account; a merchant may have another one on the other channel. */
export async function unbindPortal({ marketId, merchantId, dealerId, autoHomeTypeId }: PortalAccount) {
  loading()
  const id = merchantId ?? null
  const reply = await UNBIND[String(autoHomeTypeId)]?.({
    marketId: marketId ?? null,
    merchantId: id,
    relationId: id,
    dealerId: dealerId ?? null,
  })
  if (reply?.code === 200 && merchantSide()) await updateUserInfo(true)
  return reply
}

/** The representatives of an account in one line. */
export const repNames = (account?: PortalAccount | null) =>
  (account?.employeeNameList ?? []).filter(Boolean).join(' ｜')

export const NO_REP = '未创建销售代表，无法发车'
const NO_SALES_ID = '所选择销售代表无salesId，请联系管理员'
const nameOf = ({ employeeName, employeeMobile }: PortalRep) => [employeeName, employeeMobile].filter(Boolean).join(' ')

/** Under whose name a merchant's car goes to the portal. The given staff roles have an entry of their own. */
export function portalRep(merchantId: string | null | undefined, staff: RoleCode[], none: string) {
  const isStaff = somePower(staff)
  let reps: PortalRep[] = []
  let own = ''
  let failure = ''
  /** False without an answer. */
  async function load() {
    if (!merchantId) return true
    failure = ''
    loading()
    const reply = await (isStaff ? getAutoHomeSaleById() : getAutoHomeSale(merchantId))
    if (!reply) return false
    if (reply.code !== 200) toast((failure = reply.message))
    else if (Array.isArray(reply.result)) reps = reply.result
    else own = reply.result?.salesId ?? ''
    return true
  }
  const loaded = load()
  return {
    /** False when there is nobody, and the user knows. */
    async ready() {
      await loaded
      const isThere = () => !!(isStaff ? own : reps.length)
      // Somebody may have been entered since.
      if (!isThere() && !(await load())) return false
      if (!isThere()) toast(failure || (isStaff ? NO_REP : none))
      return isThere()
    },
    /** Nothing when the user has chosen nobody. */
    async choose() {
      if (isStaff) return own
      const row = await chooseRow(
        '选择销售代表',
        reps.map((rep) => ({ lable: nameOf(rep), rep })),
        { atOnce: true },
      )
      if (row && !row.rep.salesId) toast(NO_SALES_ID)
      return row?.rep.salesId || undefined
    },
  }
}
