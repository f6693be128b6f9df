import { daysAgo, now } from '../make'
import type { Car } from './cars'
import { contractAreas, type Merchant, merchants } from './merchants'
import type { User } from './users'

/** What a car carries once somebody has asked to send it to another merchant. */
export function askedMove(car: Car, to: Merchant, by: string, own: Partial<Car> = {}): Partial<Car> {
  const from = merchants.find(car.merchantId)
  const area = contractAreas.rows.find(({ merchantId }) => merchantId === to.merchantId)
  return {
    carTransferStatus: '0',
    carTransferOrigMerchantId: car.merchantId,
    carTransferOrigMerchantName: car.merchantName,
    carTransferOrigAreaName: car.areaName,
    carTransferLinkMan: from?.respoName ?? null,
    carTransferLinkPhone: from?.respoPhone ?? null,
    carTransferMerchantId: to.merchantId,
    carTransferMerchantName: to.merchantName,
    carTransferAreaId: area?.bindAreaId ?? null,
    carTransferAreaName: area?.areaName ?? null,
    linkNewMan: to.respoName,
    linkNewPhone: to.respoPhone,
    carTransferApplyBy: by,
    carTransferApplyTime: now(),
    carTransferVerifyBy: null,
    carTransferVerifyTime: null,
    ...own,
  }
}

/** The car with all that goes with it belongs to the new merchant. */
export function moved(car: Car, by: string) {
  const to = merchants.find(car.carTransferMerchantId)!
  Object.assign(car, {
    relationId: to.merchantId,
    merchantId: to.merchantId,
    merchantName: to.merchantName,
    linkMan: to.respoName,
    linkPhone: to.respoPhone,
    bindAreaId: car.carTransferAreaId,
    areaName: car.carTransferAreaName,
    carTransferStatus: '1',
    carTransferVerifyBy: by,
    carTransferVerifyTime: now(),
  })
}

const isMerchant = (user: User, id?: string | null) => !!id && user.merchantId === id
/** Both merchants of a move see the car. */
export const isParty = (user: User, car: Car) =>
  !!car.carTransferStatus &&
  (isMerchant(user, car.carTransferMerchantId) || isMerchant(user, car.carTransferOrigMerchantId))

/** Between the first two merchants of a market: one asked and one approved, each way. */
export function withMoves(cars: Car[], marketId: string): Car[] {
  const [own, other] = merchants.rows.filter((merchant) => merchant.marketId === marketId) as [Merchant, Merchant]
  const done = [
    [own, other],
    [other, own],
  ].map(([from, to]) => {
    const [asked, approved] = cars
      .filter((car) => car.merchantId === from!.merchantId && car.state === '1')
      .slice(-2) as [Car, Car]
    const ask = (days: number) =>
      askedMove(asked, to!, from!.respoName, { carTransferApplyTime: daysAgo(days, 15, 20) })
    Object.assign(asked, ask(1))
    Object.assign(approved, ask(6))
    return approved
  })
  for (const car of done) moved(car, car.linkNewMan!)
  return cars
}
