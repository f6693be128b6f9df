import { config } from '@/config'

import { refuse } from './ask'
import { happen } from './happenings'
import { closePayment } from './payments'
import { isOpen, pay, reportOrders } from './records/reportOrders'
import type { User } from './records/users'
import { routeOf } from './serve'

const { report, condition, transfer, monthCard } = config.paymentMiniPrograms

/** Where an order is entered, by the kind of its report. */
const REPORTS = [
  '/insurance/upInsuranceOrder',
  '/maintenance/insertMaintenanceOrder',
  '/batteryOrder/insertBatteryOrder',
]

/** Pays an order, which is entered first when there is none yet. */
async function payReport(user: User, orderId: string | null, call: string, body: object) {
  const enter = () =>
    routeOf('POST', `/lanyu${call}`)!.handler({ user, body, params: {}, files: [], header: () => '' }) as Promise<{
      reqsn: string
    }>
  const order = reportOrders.find(orderId || (await enter()).reqsn)
  if (!order || !isOpen(order)) return refuse('订单状态已变化，无法支付')
  closePayment(order.payInfo)
  pay(order)
  return { code: 0, orderId: order.orderId }
}
const recordIn = (text: string | null) =>
  JSON.parse(decodeURIComponent(text ?? 'null')) as Record<string, string> | null

/** What the mini programs do in which users pay, and what they hand back to the app. */
export async function payInProgram(id: string, path: string, user: User) {
  const query = new URLSearchParams(path.split('?')[1])
  const way = { payType: 'W06', transactionType: 'W06' }
  if (id === report) {
    const asked = Object.fromEntries(query)
    const amountPayable = Math.round(Number(asked.goodsPrice) * 100)
    return payReport(user, query.get('orderId'), REPORTS[Number(asked.type)]!, { ...asked, ...way, amountPayable })
  }
  if (id === condition) {
    const former = query.get('fromTag') === '0' ? null : recordIn(query.get('goodsInfo'))!.orderId!
    return payReport(user, former, '/goodsInitialize/insertVehicleOrders', recordIn(query.get('params')) ?? {})
  }
  if (id === transfer) happen('preTransferPaid', query.get('id') ?? '')
  if (id === monthCard) happen('monthCardPaid', path)
  return { code: 0 }
}
