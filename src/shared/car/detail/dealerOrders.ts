import type { Car } from '@/api/car'
import type { DealerOrder, PurchaseOrder, SaleOrder } from '@/api/companyCar'
import { type State } from '@/common/codes'
import type { Ledger } from '@/shared/trading/dealRoute'

export type Kept<O> = O & { localBankClearType: Ledger }

type Badges = Record<string, State>
const badges = (texts: string, tones: string): Badges => {
  const names = { p: 'idle', o: 'waiting', g: 'done', x: 'idle' } as const
  return Object.fromEntries(
    texts.split(' ').map((label, code) => [code, { label, tone: names[tones[code] as keyof typeof names] }]),
  )
}
const PURCHASES = {
  0: badges('待付款 付款中 付齐全款 已取消', 'pogx'),
  1: badges('未提交 待收购 在售 待销售 已售 已取消', 'pogogx'),
}
const SALES = { 0: badges('待付款 收款中 收齐全款 已取消', 'pogx'), 1: badges('未提交 待销售 已售 已取消', 'pogx') }

const buyCode = (order: Kept<PurchaseOrder>) =>
  order.localBankClearType === '0' ? order.buyOrderStatus : order.carStatus
const sellCode = (order: Kept<SaleOrder>) =>
  order.localBankClearType === '0' ? order.saleOrderStatus : order.sellCarStatus
export const purchaseState = (order: Kept<PurchaseOrder>) => PURCHASES[order.localBankClearType][buyCode(order) ?? '']
export const saleState = (order: Kept<SaleOrder>) => SALES[order.localBankClearType][sellCode(order) ?? '']

const isCancelled = (state?: State) => state?.label === '已取消'
const mostlyCancelled = (states: (State | undefined)[]) => states.filter(isCancelled).length * 2 >= states.length

const isHere = ({ state }: Car) => ['0', '1', '4'].includes(state)
export const mayBuy = (car: Car, purchases: Kept<PurchaseOrder>[]) =>
  isHere(car) && mostlyCancelled(purchases.map(purchaseState))

/** The purchase that a sale goes on from. */
export const paidPurchase = (purchases: Kept<PurchaseOrder>[]) => purchases.find((order) => buyCode(order) === '2')

const isOpen = (state?: State) => !['已取消', '已售', '收齐全款'].includes(state?.label ?? '')
/** An order under way keeps the car with its merchant: until it is cancelled, or the buyer has paid. */
export function isHeld(purchases: Kept<PurchaseOrder>[], sales: Kept<SaleOrder>[]) {
  const live = sales.map(saleState).filter((state) => !isCancelled(state))
  if (live.length) return live.some(isOpen)
  return purchases.some((order) => order.buySettleStatus !== '1' && isOpen(purchaseState(order)))
}

/** `inspection`: "1" a car bought through the bank must have been inspected, "0" it need not. */
export function maySell(
  car: Car,
  purchases: Kept<PurchaseOrder>[],
  sales: Kept<SaleOrder>[],
  inspection?: string | null,
) {
  const paid = paidPurchase(purchases)
  if (!paid || !isHere(car) || !mostlyCancelled(sales.map(saleState))) return false
  if (paid.localBankClearType === '1' || inspection === '0') return true
  return inspection === '1' && car.firstTesting === '2' && !!(car.chaTestUrl || car.orderSn)
}

/** How far the invoice of an order's transfer has come. */
export function invoiceState(
  { invoiceId, isInvoiceTransfer, transferStatus }: DealerOrder,
  purchase: boolean,
): State | undefined {
  const issued = isInvoiceTransfer === '1'
  if (invoiceId && (!issued || !transferStatus)) return { label: '已录入', tone: 'notice' }
  if ((purchase && issued) || transferStatus === '1') return { label: '已开票', tone: 'done' }
  if (!transferStatus || transferStatus === '0' || (purchase && isInvoiceTransfer === '0'))
    return { label: '未开票', tone: 'idle' }
  return { 2: { label: '已作废', tone: 'refused' } as const, 3: { label: '已取消', tone: 'idle' } as const }[
    transferStatus
  ]
}
