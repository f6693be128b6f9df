import type { CardPrice, MonthCard } from '@/api/control'
import { getAfterDaysByTime, retYMDTime } from '@/common/dates'
import { goWindow } from '@/frame'
import { me } from '@/session/me'

import { isExpired } from './cards'

type Prices = readonly CardPrice[] | null | undefined

/** The first day counts too. */
export const PERIODS = [
  { code: '0', label: '月度', months: 1, days: 30 },
  { code: '1', label: '季度', months: 3, days: 90 },
  { code: '2', label: '年度', months: 12, days: 360 },
] as const
const periodOf = (code: string | null) => PERIODS.find((period) => period.code === code)

/** Of two prices for one type the first counts. */
export const priceOf = (prices: Prices, type: string | null) =>
  prices?.find(({ vehicleType }) => vehicleType === type) ?? null
/** The periods that a type can be paid for, the shortest first. */
export function getPayTypes(prices: Prices, type: string | null) {
  const cycles = priceOf(prices, type)?.paymentCycle?.split(',') ?? []
  return PERIODS.filter(({ code }) => cycles.includes(code))
}
export const getVehicleTypeDefault = (prices: Prices) => ['0', '1', '2'].find((type) => priceOf(prices, type)) ?? null

export function endOfPeriod(start: string | null, period: string | null) {
  const days = periodOf(period)?.days
  return start && days ? getAfterDaysByTime(start, days - 1) : ''
}
/** In yuan, exact to the fen. */
export function feeOf(price: CardPrice | null, period: string | null) {
  const months = periodOf(period)?.months ?? 0
  return (Math.round(Number(price?.monthRent ?? 0) * 100) * months) / 100
}

/** What the payment program gets, in this order. */
export type PayParams = Record<string, string | number | null>

/** The next period of a card, or a new start for one that has ended. */
export function payFor(card: MonthCard) {
  const ended = isExpired(card)
  const params: PayParams = {
    marketId: card.marketId,
    marketName: card.marketName,
    masterName: card.masterName,
    merchantName: card.merchantName,
    vehicleType: card.vehicleType || '0',
    updateBy: me.userId,
    openId: null,
    contactNumber: me.mobile || card.contactNumber,
    effectiveStartTime: ended ? retYMDTime() : getAfterDaysByTime(card.efectiveEndTime?.slice(0, 10), 1),
    efectiveEndTime: null,
    rent: null,
    licensePlate: card.licensePlate,
  }
  return goWindow('/pages/monthlyRentalCar/monthCarPayPage', { id: card.id, statusType: ended ? '1' : '0', params })
}

/** A value must not end its field or begin another; the rest goes as it is, for programs that decode nothing. */
const guarded = (value: PayParams[string]) => String(value ?? '').replace(/[&=#?%]/g, encodeURIComponent)
export const handOver = (params: PayParams) =>
  Object.entries(params)
    .map(([name, value]) => `${name}=${guarded(value)}&`)
    .join('') + 'from=lanyuapp'
