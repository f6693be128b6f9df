import dayjs from 'dayjs'

import { daysAgo, TIME } from '../make'
import type { Car } from './cars'
import { serviceOf } from './markets'
import { conditionOf } from './merchants'

const reviews = (marketId: string) => serviceOf(marketId).isWholesaleSaleVerify === '1'

/** An offer ends by itself when the car has left, or when its merchant may not deal wholesale any more. */
export function offerState({ isWholesaleSale, state, merchantId }: Car) {
  if (isWholesaleSale !== '1') return isWholesaleSale
  if (state === '2') return '5'
  return conditionOf('wholesale', merchantId) ? '4' : '1'
}

/** What a car gets that is offered: its market may want to look at the offer first. */
export const offered = (marketId: string): Partial<Car> =>
  reviews(marketId)
    ? { isWholesaleSale: '2', wholesaleSaleVerifyStatus: '0', wholesaleSaleVerifyCause: null, wholesaleTime: null }
    : { isWholesaleSale: '1', wholesaleSaleVerifyStatus: null, wholesaleTime: dayjs().format(TIME) }

/** One car each, of the first merchant of a market. */
const OTHER_STATES: Record<string, Partial<Car>[]> = {
  671: [
    { isWholesaleSale: '2', wholesaleSaleVerifyStatus: '0' },
    { isWholesaleSale: '2', wholesaleSaleVerifyStatus: '0', wholesalePlace: '1', isWholesaleTransfer: '1' },
    { isWholesaleSale: '2', wholesaleSaleVerifyStatus: '1', wholesaleSaleVerifyCause: '价格与车况不符，请重新填写' },
    { isWholesaleSale: '3', wholesaleSaleVerifyStatus: '2' },
  ],
  fb9: [{ isWholesaleSale: '3', wholesaleSaleVerifyStatus: null }],
}

/** Gives the offered cars of a new stock their terms, and a few others the remaining states. */
export function withOffers(cars: Car[]): Car[] {
  cars
    .filter(({ isWholesaleSale }) => isWholesaleSale === '1')
    .forEach((car, place) => {
      const hours = [23, 25][place]
      const time = hours ? dayjs().subtract(hours, 'hour').format(TIME) : daysAgo((place % 40) + 2, 9, place % 60)
      Object.assign(car, {
        wholesaleSaleVerifyStatus: reviews(car.marketId) ? '2' : null,
        wholesalePlace: place % 3 === 1 ? '1' : '0',
        isWholesaleTransfer: place % 4 === 2 ? '1' : '0',
        // Some carry a fraction.
        wholesaleTime: place % 3 ? time : `${time}.0`,
      })
    })
  for (const [marketId, states] of Object.entries(OTHER_STATES)) {
    const [first] = cars.filter((car) => car.marketId === marketId)
    const free = cars.filter(
      (car) => car.merchantId === first?.merchantId && car.state === '1' && car.isWholesaleSale === '0',
    )
    states.forEach((state, place) => {
      const car = free[free.length - 1 - place]
      if (car) Object.assign(car, { wholesalePrice: Number((car.onlinePriceCents * 0.94).toFixed(2)), ...state })
      if (car?.isWholesaleSale === '3') car.wholesaleCancelTime = daysAgo(2, 14)
    })
  }
  return cars
}
