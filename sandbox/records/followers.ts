import { dice, hexId } from '../make'
import { inScope } from '../rights'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { markets, serviceOf } from './markets'
import { offerState } from './offers'
import { shopMarket } from './shops'
import { type User, users } from './users'

interface Follower {
  id: string
  userId: string
  carId: string
}
const follower = (userId: string, carId: string): Follower => ({ id: hexId('follower', userId, carId), userId, carId })

/** Who follows which offer. The merchant's own list holds one that was cancelled and one that was sold. */
export const followers = table<Follower>('id', () => {
  const merchant = users.rows.find(({ username }) => username === 'merchan')!
  const inState = (state: string) => cars.rows.filter((car) => offerState(car) === state)
  const others = users.rows.filter((user) => user !== merchant)
  return [
    ...[inState('1')[0], inState('1')[5], inState('3')[0], inState('5')[0]].flatMap((car) =>
      car ? [follower(merchant.userId, car.id)] : [],
    ),
    ...inState('1').flatMap(({ id }) =>
      others.slice(0, dice(`followers ${id}`).number(0, 4)).map(({ userId }) => follower(userId, id)),
    ),
  ]
})
export const followedBy = ({ userId }: User) => followers.rows.filter((row) => row.userId === userId)

/** What a buyer learns of a car: nothing of its papers, its plate, whom to call and what it has cost. */
const OPEN = (
  'id brandName brandType brandId seriesName seriesId styleName styleId carType transmission fuelType displacement ' +
  'isTurboCharger emissionStandard exteriorColorName interiorColorName brightPointsConfig sellingPoint licensedAt mileage ' +
  'onlinePriceCents displayImgUrl coverUrl sharePath vrUrl vrOrdinaryUrl testingCompany orderSn firstTesting testAssay ' +
  'testNumber chaTestUrl cardTypeName orderResultArr inOutState inOutTime inOutAreaState inOutAreaTime wholesalePrice ' +
  'wholesalePlace isWholesaleTransfer wholesaleTime marketId marketName relationId merchantId merchantName vin state createdAliasAt'
).split(' ') as (keyof Car)[]

/** What lists and details tell of a car as an offer. */
export function offerOf(car: Car) {
  const market = shopMarket(car.marketId)
  return {
    isWholesaleSale: offerState(car),
    followNumber: followers.rows.filter(({ carId }) => carId === car.id).length,
    visitsTime: dice(`visits ${car.id}`).number(3, 240),
    marketCity: markets.find(car.marketId)?.city,
    marketAddress: market?.marketAddress,
    latitude: market?.latitude,
    longitude: market?.longitude,
  }
}
export const openOffer = (car: Car) => ({
  ...Object.fromEntries(OPEN.map((field) => [field, car[field] ?? null])),
  ...offerOf(car),
})

export const isOnOffer = (car: Car) => serviceOf(car.marketId).isWholesaleSale === '1' && offerState(car) === '1'
/** Offers of the own market, and those of others that are for everybody. */
const isFor = (user: User, car: Car) =>
  user.marketId ? car.marketId === user.marketId || car.wholesalePlace === '0' : inScope(user, car)
export const mayBuy = (user: User, car: Car) => isOnOffer(car) && isFor(user, car)
/** Whoever has seen an offer can learn that it has ended. */
export const mayLook = (user: User, car: Car) =>
  mayBuy(user, car) ||
  (/^[345]$/.test(offerState(car)) && isFor(user, car)) ||
  followedBy(user).some(({ carId }) => carId === car.id)
