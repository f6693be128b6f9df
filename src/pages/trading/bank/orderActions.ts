import type { PurchaseOrder, SaleOrder } from '@/api/companyCar'

/** What the state of an order allows that is paid through the bank; a settled one allows nothing. */
export function bankBuyActions(order: PurchaseOrder): ('pay' | 'cancel' | 'refund')[] {
  const { buyOrderStatus: state, buySettleStatus, carPayArr, isRefund, alreadyPaid, isInvoice } = order
  if (buySettleStatus === '1') return []
  // Nothing goes back once the car is transferred.
  if (isInvoice === '1') return ['0', '1'].includes(state ?? '') ? ['pay'] : []
  if (state === '0') return ['pay', 'cancel']
  if (state === '2') return ['cancel']
  if (state !== '1') return []
  return carPayArr?.length && isRefund === '0' && Number(alreadyPaid) > 0 ? ['pay', 'refund'] : ['pay']
}

export function bankSellActions(order: SaleOrder): ('collect' | 'update' | 'cancel' | 'refund')[] {
  const { saleOrderStatus: state, buySettleStatus, receivedPayment, finalPrice, isInvoice } = order
  if (state === '3' || buySettleStatus === '1') return []
  const received = Number(receivedPayment ?? 0)
  const collect = received < Number(finalPrice ?? 0) ? (['collect'] as const) : []
  if (isInvoice === '1') return [...collect]
  return [...collect, ...(received ? (['refund'] as const) : (['update'] as const)), 'cancel']
}
