import type { ReportOrder } from '@/api/reportOrders'
import { type State, states } from '@/common/codes'
import { aboveMarkets, currentPower, marketSide, ROLES, somePower } from '@/session/power'

export const ORDER_STATES = states({
  0: ['待付款', 'waiting'],
  1: ['查询中', 'notice'],
  2: ['报告已出', 'done'],
  3: ['查询失败', 'refused'],
  4: ['已取消', 'idle'],
  5: ['已退款', 'idle'],
})

/** Its payment never began: nothing can be paid any more. */
const isClosed = ({ transactionStatus, serialNumber }: ReportOrder) => transactionStatus === '0' && !serialNumber
export const stateOf = (order: ReportOrder): State =>
  isClosed(order)
    ? { label: '交易关闭', tone: 'refused' }
    : (ORDER_STATES[order.orderStatus ?? ''] ?? { label: '暂无订单状态', tone: 'idle' })

export type Buyer = 'admine' | 'market' | 'merchant' | undefined
export const buyersSide = () => somePower('inspector', ROLES.agency, ROLES.merchant)
export const sellersSide = () => aboveMarkets() || marketSide()
export const buyer = (): Buyer =>
  currentPower('admine') ? 'admine' : sellersSide() ? 'market' : buyersSide() ? 'merchant' : undefined

export type OrderAction = 'payorder' | 'cancel' | 'delete' | 'lookReport' | 'refund'
/** Which reports can be read while the source still searches: pages of the web, none, or all. */
export type Early = 'web' | 'never' | 'always'

/** Paid, and the source shows the report on a page of its own while its file is still to come. */
export const isOnWeb = ({ orderStatus, transactionStatus, reportUrl }: ReportOrder) =>
  orderStatus === '1' && transactionStatus === '1' && !!reportUrl && !/\.(pdf|jpg|jpeg|png)$/i.test(reportUrl)

/** What can be done with an order. `own`: it stands among the orders of the user. */
export function reportActions(order: ReportOrder, who: Buyer, own: boolean, early: Early): OrderAction[] {
  if (!who) return []
  const { orderStatus, transactionStatus, serialNumberOther } = order
  const isAdmin = who === 'admine'
  const refund: OrderAction[] =
    orderStatus === '3' && transactionStatus === '1' && serialNumberOther && (own || who !== 'market') ? ['refund'] : []
  if (who === 'merchant' && !own) return refund
  if (isClosed(order)) return ['delete']
  if (orderStatus === '0') {
    if (isAdmin) return ['delete', 'cancel', 'payorder']
    return own ? ['cancel', 'payorder'] : ['cancel']
  }
  if (transactionStatus === '0') return []
  const sees = isAdmin || own
  if (orderStatus === '1') {
    const isReady = early === 'always' ? transactionStatus === '1' : early === 'web' && isOnWeb(order)
    const look: OrderAction[] = sees && isReady ? ['lookReport'] : []
    return isAdmin ? ['delete', ...look] : look
  }
  if (orderStatus === '2') return sees ? ['delete', 'lookReport'] : []
  return ['3', '4', '5'].includes(orderStatus ?? '') ? ['delete', ...refund] : []
}
