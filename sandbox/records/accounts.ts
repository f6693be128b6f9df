import dayjs from 'dayjs'

import { refuse } from '../ask'
import { hexId, newId, now, TIME } from '../make'
import { table } from '../tables'
import { dealers } from './dealers'
import { bankDeals, type Collection, collections, track } from './deals'
import { conditionOf } from './merchants'
import { type CarSettlement, finished, finishedSale, type FinishedSettlement } from './settlements'

// The electronic accounts of dealers, in fen. An account holds what its lines add up to.

export const KINDS = {
  0: '充值',
  1: '提现',
  2: '收车',
  3: '销售',
  4: '收车退款',
  5: '销售退款',
  6: '分润',
} as const
export type Kind = keyof typeof KINDS

/** One movement. */
export interface BillLine {
  id: string
  merchantId: string
  kind: Kind
  /** What it does to the money that can be spent, and to what waits for its settlement. */
  free: number
  waiting: number
  /** An order, where there is one. */
  orderId: string
  createdAt: string
}
type Movement = Omit<BillLine, 'id' | 'merchantId'>

const EFFECTS: Record<Exclude<Kind, 6>, ['free' | 'waiting', 1 | -1]> = {
  0: ['free', 1],
  1: ['free', -1],
  2: ['free', -1],
  4: ['free', 1],
  3: ['waiting', 1],
  5: ['waiting', -1],
}
const movement = (kind: Exclude<Kind, 6>, fen: number, orderId: string, createdAt: string): Movement => {
  const [field, sign] = EFFECTS[kind]
  return { kind, free: 0, waiting: 0, [field]: sign * fen, orderId, createdAt }
}
/** The price no longer waits; the dealer gets back what he had paid for the car, and his share. */
const share = ({ buyPrice, shareAmount, finalPrice }: CarSettlement, orderId: string, createdAt: string): Movement => ({
  kind: 6,
  free: Math.round(buyPrice * 100) + Math.round(shareAmount * 100),
  waiting: -Math.round(finalPrice * 100),
  orderId,
  createdAt,
})

/** Cars of which no order is left: bought, sold and settled. */
function formerDeals({ cars, settleFinishTime }: FinishedSettlement) {
  const before = (days: number) => dayjs(settleFinishTime).subtract(days, 'day').format(TIME)
  return cars
    .filter(({ carId }) => !carId)
    .flatMap((car) => [
      movement(2, car.buyPrice * 100, car.id, before(2)),
      movement(3, car.finalPrice * 100, car.id, before(1)),
      share(car, car.id, settleFinishTime),
    ])
}
function movementsOf(merchantId: string): Movement[] {
  const deals = bankDeals.rows.filter((deal) => deal.merchantId === merchantId)
  const settledCars = finished.rows.filter((one) => one.merchantId === merchantId && one.bankClearType === '0')
  const moves = [
    ...deals
      .filter(({ alreadyPaid }) => alreadyPaid)
      .map(({ id, alreadyPaid, createdAt }) => movement(2, alreadyPaid! * 100, id, createdAt)),
    ...collections.rows
      .filter((one) => one.merchantId === merchantId && one.status === 'succeeded')
      .map(({ orderId, amount, createdAt }) => movement(3, amount, orderId, createdAt)),
    ...settledCars.flatMap(formerDeals),
    ...settledCars.flatMap(({ cars, settleFinishTime }) =>
      cars.filter(({ carId }) => carId).map((car) => share(car, car.id, settleFinishTime)),
    ),
  ]
  if (!moves.length) return moves
  const day = dayjs().startOf('month').subtract(1, 'month')
  return [
    ...moves,
    movement(0, 10_000_000, '', day.add(4, 'day').hour(10).format(TIME)),
    movement(1, 3_000_050, '', day.add(15, 'day').hour(16).format(TIME)),
  ]
}

/** What a dealer may spend at the start. */
const fundsOf = (merchantId: string) => (conditionOf('trading', merchantId) === 'little money' ? 120_000 : 500_000_000)
const YEAR = 366

/** Latest first. */
export const billLines = table<BillLine>('id', () =>
  dealers.rows
    .filter(({ elecAccountStatus }) => elecAccountStatus === '1')
    .flatMap(({ merchantId }) => {
      const moves = movementsOf(merchantId)
      const first = fundsOf(merchantId) - moves.reduce((sum, { free }) => sum + free, 0)
      return [...moves, movement(0, first, '', dayjs().subtract(YEAR, 'day').format(TIME))]
        .sort((a, b) => b.createdAt.localeCompare(a.createdAt))
        .map((move, index) => ({ ...move, id: hexId('bill', merchantId, index), merchantId }))
    }),
)
export const linesOf = (merchantId: string) => billLines.rows.filter((line) => line.merchantId === merchantId)

/** What can be spent or withdrawn, and what waits for its settlement. */
export function balanceOf(merchantId: string) {
  const lines = linesOf(merchantId)
  const sum = (field: 'free' | 'waiting') => lines.reduce((total, line) => total + line[field], 0)
  return { free: sum('free'), waiting: sum('waiting') }
}

/** The only way in which an account is changed. */
function book(merchantId: string, move: Movement) {
  if (dealers.find(merchantId)?.elecAccountStatus !== '1') refuse('未开通电子账户')
  if (move.free < 0 && balanceOf(merchantId).free < -move.free) refuse('账户余额不足')
  billLines.add({ ...move, id: newId(), merchantId })
}
export const moveMoney = (merchantId: string, kind: Exclude<Kind, 6>, fen: number, orderId = '') =>
  book(merchantId, movement(kind, fen, orderId, now()))

/** The buyer's money has come in. */
export function collect(collection: Collection) {
  const order = bankDeals.find(collection.orderId) ?? refuse('订单不存在')
  if (!['applied', 'processing'].includes(collection.status)) refuse('收款单状态已变化')
  // Nobody waits for it any more: it goes straight back.
  if (order.saleOrderStatus === '3') {
    collection.status = 'refunding'
    return void track(order.id, '银行', `订单已取消，到账${collection.amount / 100}元原路退回`)
  }
  collection.status = 'succeeded'
  order.receivedPayment = (Math.round((order.receivedPayment ?? 0) * 100) + collection.amount) / 100
  const full = order.receivedPayment >= order.finalPrice
  order.saleOrderStatus = full ? '2' : '1'
  if (full) order.payFullDate = now()
  moveMoney(order.merchantId, 3, collection.amount, order.id)
  track(order.id, '银行', `到账${collection.amount / 100}元`)
}

/** The platform settles a sale. Those of the online ledger move no account. */
export function settle(sale: Parameters<typeof finishedSale>[0]) {
  const settlement = finishedSale(sale)
  if (settlement.bankClearType === '0')
    book(sale.merchantId, share(settlement.cars[0]!, sale.id, settlement.settleFinishTime))
  sale.buySettleStatus = '1'
  const purchase = bankDeals.find(sale.buyOrderId)
  if (purchase) purchase.buySettleStatus = '1'
  finished.add(settlement)
}
