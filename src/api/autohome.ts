import { pick } from '@/common/pick'
import { get, post } from '@/server/request'

type Text = string | null | undefined

/** What the outside car portal knows of a car, with the values that its picture uploads need. */
export interface PortalCar {
  access_token?: Text
  key?: Text
  _appid?: Text
  dealerId?: Text
  /** Addresses joined by commas: at the portal, and the same pictures with us. */
  autohomeImgUrl?: Text
  lanyuImgUrl?: Text
  autohomeNetImgUrl?: Text
  lanyuNetImgUrl?: Text
  autohomeNameplateUrl?: Text
  autohomeLicenseUrl?: Text
  drivingLicenseUrl?: Text
  nameplateUrl?: Text
  coverUrl?: Text
  [field: string]: unknown
}

/** For quick sales, and for online sales. */
export const getAutoHomeInfo = get<PortalCar, [marketId: string, carId: string]>('/autohome/getAutoHomeInfo')
export const getNetAutoHomeInfo = get<PortalCar, [marketId: string, carId: string]>('/autohome/getNetAutoHomeInfo')

const SAVED =
  'id autohomeImgUrl autohomeNetImgUrl autohomeNameplateUrl autohomeLicenseUrl lanyuImgUrl lanyuNetImgUrl brandName ' +
  'brandId seriesName seriesId styleName styleId onlinePriceCents mileage nature exteriorColorName exteriorColor ' +
  'licensedAt validateDate forceInsuranceDate transferNum'
const save = post<object>('/autohome/getAutoHomeCar')
/** Saves what the portal is to show of a car. */
export const getAutoHomeCar = (car: { id: string } & PortalCar) => save(pick(car, SAVED))

/** Puts the car on the portal. */
export const getReleaseCar = get<unknown, [carId: string, channel: string, salesId: string]>('/autohome/getReleaseCar')
/** Brings the portal up to date. */
export const getEditCar = get<unknown, [carId: string]>('/autohome/getEditCar')
/** Withdraws the car from the outside car portal. */
export const getSetCarShelf = get<unknown, [carId: string]>('/autohome/getSetCarShelf')
/** Marks it sold there. */
export const getSetsaled = get<unknown, [carId: string]>('/autohome/getSetsaled')
