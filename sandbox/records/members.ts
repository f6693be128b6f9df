import { refuse } from '../ask'
import { newId, now } from '../make'
import { table } from '../tables'
import { serviceOf } from './markets'
import { agencies, conditionOf, merchants } from './merchants'

/** A merchant or agency with money on account at its market; all amounts in yuan. */
export interface Member {
  memberId: string
  marketId: string
  /** "0" takes part, where the market has members at all. */
  isMember: string
  /** What he has paid in, and what was given to him. */
  moneyChargeSurplus: number
  moneyGiveSurplus: number
}

/** Inspections, invoices and the member pages draw on the same money. */
export const members = table<Member>('memberId', () => {
  const member = (memberId: string, marketId: string, condition?: string): Member => ({
    memberId,
    marketId,
    isMember: condition === 'none' ? '1' : '0',
    // Sums that binary numbers miss.
    ...(condition
      ? { moneyChargeSurplus: 0, moneyGiveSurplus: 0 }
      : { moneyChargeSurplus: 3260.1, moneyGiveSurplus: 500.2 }),
  })
  return [
    ...merchants.rows.map(({ merchantId, marketId }) =>
      member(merchantId, marketId, conditionOf('member', merchantId)),
    ),
    ...agencies.rows.map(({ agencyId, marketId }) => member(agencyId, marketId)),
  ]
})

export const memberOf = (id: unknown) => members.find(id) ?? refuse('会员不存在')

/** Both "0": a member. The market's switch for agencies is one of its own, and is told under the merchants' name. */
export function memberFlags(id: unknown) {
  const member = members.find(id)
  if (!member) return []
  const { isMarketMember, isMerchantMember, isAgencyMember } = serviceOf(member.marketId)
  const open = agencies.find(id) ? isAgencyMember : isMerchantMember
  const isNotVip = conditionOf('invoiceFee', member.memberId) === 'not vip' ? '1' : '0'
  return [{ isMarketMember, isMerchantMember: member.isMember === '0' ? open : '1', isNotVip, merchantType: '0' }]
}

/** A movement on a member's account. */
export interface Movement {
  id: string
  memberId: string
  marketId: string
  createDate: string
  /** "0" paid in, "1" spent, "2" taken by the market, "3" given back. */
  consumptionType: string
  amount: number
  /** What it was for. */
  title: string
}
export const movements = table<Movement>('id', () => [])

const round = (amount: number) => Math.round(amount * 100) / 100
const SOURCES = [
  ['moneyChargeSurplus'],
  ['moneyGiveSurplus'],
  ['moneyChargeSurplus', 'moneyGiveSurplus'],
  ['moneyGiveSurplus', 'moneyChargeSurplus'],
] as const

/** Takes a price from the balances that `paymentMethod` names, in its order; refuses when they hold too little. */
export function pay(memberId: string, price: number, title: string, paymentMethod: string | number = 2) {
  const member = memberOf(memberId)
  const sources = SOURCES[Number(paymentMethod)] ?? refuse('支付方式错误')
  if (sources.reduce((sum, source) => sum + member[source], 0) < price) refuse('下单失败，账户余额不足')
  let left = price
  for (const source of sources) {
    const part = Math.min(left, member[source])
    member[source] = round(member[source] - part)
    left = round(left - part)
  }
  const { marketId } = member
  movements.add({ id: newId(), memberId, marketId, createDate: now(), consumptionType: '1', amount: price, title })
}

/** What was paid for does not come about: the money goes back to what was paid in. */
export function payBack(memberId: string, amount: number, title: string) {
  const member = memberOf(memberId)
  member.moneyChargeSurplus = round(member.moneyChargeSurplus + amount)
  const { marketId } = member
  movements.add({ id: newId(), memberId, marketId, createDate: now(), consumptionType: '3', amount, title })
}
