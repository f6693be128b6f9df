import { get, type PageAsk, type Paged, post } from '@/server/request'
import { getSignByMarketId } from '@/server/signs'

type Text = string | null

/** A monthly parking card. The server writes `efectiveEndTime` with one f. */
export interface MonthCard {
  id: string
  marketId: string
  marketName: Text
  merchantName: Text
  licensePlate: string
  masterName: Text
  contactNumber: Text
  vehicleType: Text
  effectiveStartTime: Text
  efectiveEndTime: Text
  daysRemaining?: number | null
  /** "过期" once it has ended; other texts are only shown. */
  status?: Text
  createDate?: string
  rFid: Text
  remarks: Text
  drivingLicenseUrl: Text
}

export interface MonthQuery {
  marketId: Text
  marketName: Text
  licensePlate: Text
  startTime: Text
  endTime: Text
  rFid?: Text
  status?: Text
  vehicleType?: Text
  masterName?: Text
  contactNumber?: Text
  phone?: Text
}
const many = post<MonthQuery & PageAsk, Paged<MonthCard>>('/control/monthMany')
export const monthMany = (query: MonthQuery & PageAsk) =>
  many({
    ...query,
    masterName: query.masterName || null,
    contactNumber: query.contactNumber || null,
    phone: query.phone || null,
  })

export type MonthEntry = Pick<
  MonthCard,
  | 'licensePlate'
  | 'masterName'
  | 'contactNumber'
  | 'efectiveEndTime'
  | 'effectiveStartTime'
  | 'merchantName'
  | 'remarks'
  | 'rFid'
  | 'vehicleType'
> & { marketId: Text; drivingLicenseUrl?: Text }
export interface MonthChange extends MonthEntry {
  id: string
  oldLicensePlate: Text
  oldRfid: Text
}
const entryOf = (card: MonthEntry): MonthEntry => ({
  contactNumber: card.contactNumber,
  efectiveEndTime: card.efectiveEndTime,
  effectiveStartTime: card.effectiveStartTime,
  licensePlate: card.licensePlate,
  marketId: card.marketId,
  masterName: card.masterName,
  merchantName: card.merchantName,
  rFid: card.rFid,
  vehicleType: card.vehicleType,
  remarks: card.remarks,
  drivingLicenseUrl: card.drivingLicenseUrl || null,
})
const enter = post<MonthEntry, null>('/control/newMonth')
export const newMonth = (card: MonthEntry) => enter(entryOf(card))
const change = post<MonthChange, null>('/control/editMonth')
export const editMonth = ({ id, oldLicensePlate, oldRfid, ...card }: MonthChange) =>
  change({ id, ...entryOf(card), oldLicensePlate, oldRfid })

/** A monthly card, or the pass of a business vehicle. */
export const manyInfo = get<MonthCard, [id: string]>('/control/manyInfo')
/** Deletes the card. */
export const dumpMonth = get<null, [id: string]>('/control/dumpMonth')

interface Signed {
  marketId: string
  sign: string
}
/** What one kind of card costs in a market. */
export interface CardPrice {
  vehicleType: string
  /** The periods on offer: "0,2". */
  paymentCycle: Text
  /** In yuan. */
  monthRent: number | string | null
  marketName: string
}
const prices = post<Signed, CardPrice[] | null>('/control/applet/getGateMonthTypeById')
export const getGateMonthTypeById = (marketId: string) => prices({ marketId, sign: getSignByMarketId(marketId) })

export interface CardPayment {
  rent: number | string
  vehicleType: string
  licensePlate: string
  masterName: Text
  createTime: string
}
interface PaymentQuery {
  id: string
  marketId: string
  startTime: Text
  endTime: Text
}
const payments = post<PaymentQuery & Signed, CardPayment[] | null>('/control/applet/selectGateMonthPaymentLogById')
export const selectGateMonthPaymentLogById = (query: PaymentQuery) =>
  payments({ ...query, sign: getSignByMarketId(query.marketId) })

// Business vehicles: passes without a payment.
export type PassQuery = Pick<
  MonthQuery,
  'marketId' | 'marketName' | 'licensePlate' | 'startTime' | 'endTime' | 'rFid' | 'status' | 'vehicleType'
>
export const businessMany = post<PassQuery & PageAsk, Paged<MonthCard>>('/control/businessMany')
const enterPass = post<object, null>('/control/newBusiness')
const changePass = post<object, null>('/control/editBusiness')
const passOf = (card: MonthEntry) => {
  const { drivingLicenseUrl: _, ...pass } = entryOf(card)
  return pass
}
export const newBusiness = (pass: MonthEntry) => enterPass(passOf(pass))
export const editBusiness = ({ id, oldLicensePlate, oldRfid, ...pass }: MonthChange) =>
  changePass({ id, ...passOf(pass), oldLicensePlate, oldRfid })
/** Deletes the pass. */
export const dumpBusiness = get<null, [id: string]>('/control/dumpBusiness')
