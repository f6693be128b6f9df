import { get, type PageAsk, type Paged, post } from '@/server/request'

import type { Car } from './car'

type Text = string | null

/** A car that merchants offer to each other. */
export interface OfferedCar extends Car {
  followNumber?: number | null
  visitsTime?: number | null
  /** In units of ten thousand yuan. */
  wholesalePrice?: number | string | null
  /** "0" everywhere, "1" in the market alone. */
  wholesalePlace?: Text
  /** "0": the price holds the transfer. */
  isWholesaleTransfer?: Text
  wholesaleTime?: Text
  createdAt?: Text | number
  /** "0" waits, "1" rejected, "2" approved; none where the market does not look at offers. */
  wholesaleSaleVerifyStatus?: Text
  wholesaleSaleVerifyCause?: Text
  marketCity?: Text
  marketAddress?: Text
  latitude?: string | number | null
  longitude?: string | number | null
}

type Bounds = Partial<
  Record<'minOnlinePriceCents' | 'maxOnlinePriceCents' | 'minWholesalePrice' | 'maxWholesalePrice', number | null>
>
export interface SquareQuery extends Bounds {
  brandName?: Text
  seriesName?: Text
  carType?: Text
  mileage?: Text
  carAge?: Text
  testType?: Text
  sortType?: Text
  stitles?: Text
  retailPrice?: Text
  /** "1" the own market, "2" all. */
  wholesaleType?: Text
  city?: Text
  marketId?: Text
}
const offers = post<SquareQuery & PageAsk & { kinds: '1' }, Paged<OfferedCar> | null>('/car/wholesaleSaleByMany')
export const wholesaleSaleByMany = (query: SquareQuery & PageAsk) => offers({ ...query, kinds: '1' })

export interface Offer {
  id: string
  wholesalePlace: string
  isWholesaleTransfer: string
  wholesalePrice: number | null
}
export const wholesaleCar = post<Offer, null>('/car/wholesaleCar')

export interface OffersQuery {
  wholesalePlace: Text
  carType: Text
  mileage: Text
  testType: Text
  carAge: Text
  retailPrice: Text
  vin: Text
  /** "1" to "5", the state of the offer. */
  isWholesaleSaleType: Text
  isWholesaleTransfer: Text
  marketId: Text
  marketName: Text
  relationId: Text
}
/** Offers in every state, for those who look after them. */
export const salesManagementByMany = post<OffersQuery & PageAsk, Paged<OfferedCar> | null>('/car/salesManagementByMany')

interface Decision {
  id: string
  /** "1" rejects, "2" approves, "3" takes the offer back. */
  wholesaleSaleVerifyType: '1' | '2' | '3'
  wholesaleSaleVerifyCause?: string
}
export const salesManagementById = post<Decision, null>('/car/salesManagementById')

/** 0 while the user does not follow the car. */
export const carFollowById = get<number, [carId: string]>('/car/carFollowById')
const follow = post<{ carId?: Text; carIdArr: Text; isfollowNumber: '1' | '2' }, null>('/car/carFollow')
/** "1" follows, "2" ends it. */
export const carFollow = (id: string, kind: '1' | '2') =>
  follow({ carId: kind === '1' ? id : null, carIdArr: kind === '1' ? null : id, isfollowNumber: kind })
export const carsFollow = (ids: string[], kind: '1' | '2') => follow({ carIdArr: ids.join(), isfollowNumber: kind })
export const myCarFollow = post<PageAsk, Paged<OfferedCar> | null>('/sys/user/myCarFollow')

export interface CarArchive {
  vehicleCarTime?: Text
  vehicleCarTestingTime?: Text
  vehicleGateTime?: Text
  /** "0" in, "1" out. */
  vehicleGateState?: Text
}
export const archivesById = get<CarArchive[] | null, [carId: string]>('/car/archivesById')
