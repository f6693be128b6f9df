import type { PreTransferOrder } from '@/api/preTransfer'
import { type State, states } from '@/common/codes'
import { isTimeOut } from '@/common/dates'

export const ORDER_STATES = states({
  0: ['待审核', 'waiting'],
  1: ['待认证', 'waiting'],
  2: ['已认证', 'done'],
  3: ['认证失败', 'refused'],
  4: ['已取消', 'idle'],
  5: ['审核驳回', 'refused'],
})
/** The states to look for by the market's way of running orders; all where it has none. */
export const STATES_OF: Record<string, string[]> = { 0: ['1', '2', '3', '4'], 1: ['0', '5'] }

const HOUR = 3_600_000
const text = (code: unknown) => String(code ?? '')
type Order = Partial<PreTransferOrder>
const isPaid = ({ transactionStatus }: Order) => text(transactionStatus) === '1'
const isUnpaid = ({ transactionStatus }: Order) => ['', '0'].includes(text(transactionStatus))
/** Its payment has begun and never come to an end. */
const isClosed = ({ transactionStatus, serialNumber }: Order) => text(transactionStatus) === '0' && !serialNumber

export const stateOf = (order: Order): State | undefined =>
  isClosed(order) ? { label: '交易关闭', tone: 'refused' } : ORDER_STATES[text(order.orderStatus)]

export type OrderAction = 'update' | 'delete' | 'auditResolve' | 'auditReject' | 'goAuth' | 'qrcode'
const VERIFIED: Record<string, OrderAction[]> = { 0: ['qrcode', 'delete'], 1: ['delete'] }
/** What the order's own way of running and its state allow; only the market's side judges. */
export function actionsOf(order: Order, judges: boolean): OrderAction[] {
  const state = text(order.orderStatus)
  if (state === '2') return VERIFIED[text(order.invoiceStatus)] ?? []
  if (text(order.isPreTransferAuth) === '0') {
    if (state === '1' || state === '3') return ['goAuth', 'update', 'delete']
    return state === '4' || isClosed(order) ? ['delete'] : []
  }
  if (state === '0') return judges ? ['auditResolve', 'auditReject', 'delete', 'update'] : ['delete', 'update']
  return state === '5' ? ['delete', 'update'] : []
}

/** "去认证" goes on with a young order; an older one is looked through first. */
export const goesToPayment = (order: Order) =>
  !isTimeOut(order.createdAt ?? order.createDate, HOUR) &&
  text(order.orderStatus) === '1' &&
  (isPaid(order) || isUnpaid(order))

/**
 * The order is changed in its place. Otherwise a new one is entered: it would run in another way than its market does
 * now, or an old payment could still arrive for what has been changed.
 */
export function changesInPlace(marketMode: unknown, order: Order) {
  const state = text(order.orderStatus)
  if (text(order.isPreTransferAuth) !== text(marketMode)) return false
  if (text(marketMode) !== '0') return state === '0' || state === '5'
  return isPaid(order) ? state === '1' || state === '3' : text(order.transactionStatus) === ''
}

/** What the payment page does with the order as it opens. */
export type Opening = 'resume' | 'pay' | 'verify' | 'edit' | 'choose'
export function openingOf(order: Order): Opening {
  if (text(order.orderStatus) !== '1') return 'choose'
  if (isPaid(order)) return 'verify'
  if (text(order.transactionStatus) === '2') return 'edit'
  if (!isUnpaid(order)) return 'choose'
  if (order.payInfo && !isTimeOut(order.createDate, HOUR)) return 'resume'
  return order.payType ? 'pay' : 'choose'
}
/** What it does once the user says that he has paid, or tells him. */
export function checkOf(order: Order): 'verify' | 'done' | { say: string } {
  const state = text(order.orderStatus)
  if (isUnpaid(order) && state === '1') return { say: '请完成支付' }
  if (isPaid(order) && state === '1') return 'verify'
  if (isPaid(order) && state === '3') return { say: '认证失败' }
  if (isPaid(order) && state === '2') return 'done'
  return { say: `订单状态异常[${text(order.transactionStatus)},${state}]` }
}
