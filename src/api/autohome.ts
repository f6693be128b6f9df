import { pick } from '@/common/pick'
import { get, type PageAsk, type Paged, post } from '@/server/request'

import type { Car, CarQuery } from './car'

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

export interface HandIn {
  marketId?: Text
  merchantId?: Text
  carId: string
  sourceType: '0'
  autoHomeTypeId: string
  salesId?: string
}
/** Hands a car in: the market reviews it before it goes to the portal. */
export const getAutoHomeCarByMany = post<HandIn>('/autohome/getAutoHomeCarByMany')
export interface PortalReview {
  carId: string
  /** Its record at the portal. */
  autoHomeCarId?: Text
  reviewedStatus: '1' | '2'
  autoHomeReason?: string
}
/** The market's answer. */
export const getAutoHomeCarById = post<PortalReview>('/autohome/getAutoHomeCarById')

/** A stock car that has been sent to the portal. */
export interface SentCar extends Car {
  carId: string
  /** Its record at the portal; `autohomeCarId` is the portal's own number. */
  autoHomeId?: Text
  autohomeCarId?: Text
  autoHomeTypeId?: string | number | null
  reviewedStatus?: Text
  autoHomeState?: Text
  autoHomeReason?: Text
}
export interface SentQuery extends Pick<CarQuery, 'marketId' | 'vin' | 'brandName' | 'seriesName' | 'orderNum'> {
  marketName?: Text
  merchantId?: Text
  relationId?: Text
  retailPrice?: Text
  reviewedStatus?: Text
  autoHomeTypeId?: Text
  createBy?: Text
}
export const selectAutoHomeCarByMany = post<SentQuery & PageAsk, Paged<SentCar> | null>(
  '/autohome/selectAutoHomeCarByMany',
)

// Accounts.

/** What ties a merchant to his account on one channel. */
export interface PortalAccount {
  marketId?: Text
  marketName?: Text
  merchantId?: Text
  merchantName?: Text
  merchantAbbreviation?: Text
  dealerId?: Text
  dealerPhone?: Text
  dealerTime?: Text
  respoName?: Text
  respoPhone?: Text
  employeeName?: Text
  employeeMobile?: Text
  employeeNameList?: Text[] | null
  /** A number here, a text elsewhere. */
  autoHomeTypeId?: number | null
}
/** Both bind, for quick and for online sales, and give the dealer's id. The phone is that of the account. */
export const getDealerId = get<Text, [marketId: string, merchantId: string, phone: string]>('/autohome/getDealerId')
export const getNetDealerId = get<Text, [marketId: string, merchantId: string, phone: string]>(
  '/autohome/getNetDealerId',
)
interface Unbound {
  marketId: Text
  merchantId: Text
  relationId?: Text
  dealerId: Text
}
export const getUnDealerId = post<Unbound>('/autohome/getUnDealerId')
export const getNetUnDealerId = post<Unbound>('/autohome/getNetUnDealerId')

export interface AccountQuery {
  marketId?: Text
  marketName?: Text
  merchantId?: Text
  merchantName?: Text
  respoName?: Text
  respoPhone?: Text
  startTime?: Text
  endTime?: Text
  autoHomeTypeId?: number | null
}
export const selectAutoHomeBindingByMany = post<AccountQuery & PageAsk, Paged<PortalAccount> | null>(
  '/autohome/selectAutoHomeBindingByMany',
)
export const getAutohomeByMany = post<AccountQuery & PageAsk, Paged<PortalAccount> | null>(
  '/merchant/getAutohomeByMany',
)
/** Without paging the same call gives all accounts of one merchant. */
export const getAccountsOf = post<{ marketId: Text; merchantId: Text }, PortalAccount[] | null>(
  '/merchant/getAutohomeByMany',
)
/** One of them, whichever comes first. */
export const getAutoHomeBindingInfo = get<PortalAccount | null, [merchantId: string]>(
  '/autohome/getAutoHomeBindingInfo',
)

// Who sells there.

export interface PortalRep {
  dealerId?: Text
  marketId?: Text
  merchantId?: Text
  salesId: Text
  employeeName: Text
  employeeMobile: Text
}
export const getAutoHomeSale = get<PortalRep[] | null, [merchantId: string]>('/autohome/getAutoHomeSale')
/** The user's own entry. */
export const getAutoHomeSaleById = get<PortalRep | null, []>('/autohome/getAutoHomeSaleById')
export interface PortalEmployee {
  salesid: string
  salesname: string
  salesphone: string
}
/** Whom the account employs. */
export const getSalesPersonnel = get<PortalEmployee[] | null, [dealerId: string, marketId: string, channel: string]>(
  '/autohome/getSalesPersonnel',
)
export const insertSalesPersonnel = post<PortalRep[]>('/autohome/insertSalesPersonnel')
