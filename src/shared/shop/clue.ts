import type { CarChoice } from '@/api/carCatalogue'
import type { TradingClue } from '@/api/csCar'

/** Somebody who wants to sell a car or to buy one, before he has said anything. */
export const blankClue = (sellOrBuy: '0' | '1', marketId: string | null): TradingClue => ({
  sellOrBuy,
  marketId,
  province: null,
  city: null,
  brand: null,
  brandId: null,
  vehicle: null,
  vehicleId: null,
  cartype: null,
  cartypeId: null,
  licensedAt: null,
  mileage: null,
  linkman: '',
  linkmanPhone: '',
  code: '',
})

/** The chosen car in the names of a clue. */
export const carOfClue = (car: CarChoice) => ({
  brand: car.brandName,
  brandId: car.brandId,
  vehicle: car.seriesName,
  vehicleId: car.seriesId,
  cartype: car.styleName,
  cartypeId: car.styleId,
})
