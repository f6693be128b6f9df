import dayjs from 'dayjs'

import type { CardPayment, CardPrice, MonthCard } from '@/api/control'
import { sumOf } from '@/common/money'

import { refuse } from '../ask'
import { dayAgo, daysAgo, hexId, newId, now } from '../make'
import { table } from '../tables'
import { marketNameOf } from './markets'
import { merchantsOf } from './merchants'
import { users } from './users'

const priceTable = (marketId: string, ...rows: [type: string, cycles: string, rent: number][]): CardPrice[] =>
  rows.map(([vehicleType, paymentCycle, monthRent]) => ({
    vehicleType,
    paymentCycle,
    monthRent,
    marketName: marketNameOf(marketId),
  }))
/** What cards cost; other markets sell none. */
export const pricesOf = (marketId: string) =>
  ({
    671: priceTable('671', ['0', '2,0,1', 300], ['1', '1', 99.9], ['2', '0,2', 120]),
    caf: priceTable('caf', ['2', '0', 150]),
  })[marketId] ?? []

const PERIODS = [
  { code: '0', days: 30, months: 1 },
  { code: '1', days: 90, months: 3 },
  { code: '2', days: 360, months: 12 },
]
/** For what periods a type is sold, and for how much. */
export function offersOf(marketId: string, type: string | null) {
  const price = pricesOf(marketId).find(({ vehicleType }) => vehicleType === type)
  return PERIODS.filter(({ code }) => price?.paymentCycle?.includes(code)).map(({ days, months }) => ({
    days,
    rent: sumOf(...Array.from({ length: months }, () => price!.monthRent)),
  }))
}

/** Days from today to the last day of the card. */
const SPANS = [3, 0, -4, 20, 45, 5, 300, 12, -40, 88, 6, 31, 150]
export const monthCards = table<MonthCard>('id', () =>
  ['671', 'caf'].flatMap((marketId) =>
    SPANS.map((left, index) => {
      const merchant = merchantsOf(marketId)[index % 3]!
      const owner = users.rows.find(({ merchantId }) => merchantId === merchant.merchantId)
      return {
        id: hexId('month card', marketId, index),
        marketId,
        marketName: marketNameOf(marketId),
        merchantName: merchant.merchantName,
        licensePlate: index % 4 === 1 ? `浙AF${51_200 + index}` : `浙A${20 + index}R${50 + index}`,
        masterName: owner?.realName ?? merchant.respoName,
        contactNumber: owner?.mobile ?? merchant.respoPhone,
        vehicleType: index === 7 ? null : String(index % 3),
        effectiveStartTime: `${dayAgo(60 - left)} 00:00:00`,
        efectiveEndTime: `${dayAgo(-left)} 23:59:59`,
        createDate: daysAgo(60 + index, 9, index),
        rFid: index % 3 ? `C3E0${7100 + index}` : null,
        remarks: index % 5 ? null : '固定停B区',
        drivingLicenseUrl: index % 2 ? null : `/host/papers/driving-${index}.jpg`,
      }
    }),
  ),
)

export const cardPayments = table<CardPayment & { id: string; cardId: string; marketId: string }>('id', () =>
  monthCards.rows.flatMap((card, index) =>
    index % 4 === 3
      ? []
      : [0, 1].map((turn) => ({
          id: hexId('card payment', card.id, turn),
          cardId: card.id,
          marketId: card.marketId,
          rent: turn ? 900 : 300,
          vehicleType: card.vehicleType ?? '0',
          licensePlate: card.licensePlate,
          masterName: card.masterName,
          createTime: daysAgo(turn * 31, 10, 30),
        })),
  ),
)

/** As it stands today. */
export function shownCard(card: MonthCard): MonthCard {
  const daysRemaining = dayjs(card.efectiveEndTime).startOf('day').diff(dayjs().startOf('day'), 'day')
  return { ...card, daysRemaining, status: daysRemaining < 0 ? '过期' : '有效' }
}

/** What the payment program does with the text that the app hands it: it goes by its own prices. */
export function payCard(text: string) {
  const fields = text.slice(text.indexOf('?') + 1).split('&')
  const given = Object.fromEntries(
    fields.map((field) => [field.split('=')[0]!, decodeURIComponent(field.slice(field.indexOf('=') + 1))]),
  )
  const { id, marketId = '', vehicleType = '', licensePlate = '', rent } = given
  const { effectiveStartTime: start = '', efectiveEndTime: end = '' } = given
  const days = dayjs(end).diff(start, 'day') + 1
  if (!offersOf(marketId, vehicleType).some((offer) => offer.days === days && offer.rent === Number(rent)))
    refuse('缴费金额与市场价格不符')
  const overlaps = (card: MonthCard) =>
    card.licensePlate === licensePlate && card.marketId === marketId && card.efectiveEndTime!.slice(0, 10) >= start
  if (start < dayAgo(0) || monthCards.rows.some(overlaps)) refuse('该车辆在此期间已有月租车')

  const times = { efectiveEndTime: `${end} 23:59:59`, vehicleType }
  const known = monthCards.find(id)
  if (id && !known) refuse('月租车不存在')
  if (known) {
    const isFresh = shownCard(known).status === '过期'
    Object.assign(known, times, isFresh && { effectiveStartTime: `${start} 00:00:00` })
  }
  const card =
    known ??
    monthCards.add({
      id: newId(),
      marketId,
      marketName: marketNameOf(marketId),
      merchantName: given.merchantName || null,
      licensePlate,
      masterName: given.masterName || null,
      contactNumber: given.contactNumber || null,
      effectiveStartTime: `${start} 00:00:00`,
      createDate: now(),
      rFid: null,
      remarks: given.remarks || null,
      drivingLicenseUrl: given.drivingLicenseUrl || null,
      ...times,
    })
  const { masterName } = card
  const payment = { id: newId(), cardId: card.id, marketId, rent: Number(rent), vehicleType, licensePlate, masterName }
  cardPayments.add({ ...payment, createTime: now() })
  return card
}
