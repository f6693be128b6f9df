import { daysAgo, hexId } from '../make'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { conditionOf, type Merchant, merchants, merchantsOf } from './merchants'
import { atPortal } from './outside'

export type Channel = '1' | '2'

/** The account of a merchant at the outside car portal, one for each channel. */
export interface PortalBinding {
  id: string
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  merchantAbbreviation: string
  respoName: string
  respoPhone: string
  dealerId: string
  dealerPhone: string
  dealerTime: string
  autoHomeTypeId: 1 | 2
}
export function portalBinding(merchant: Merchant, channel: Channel, dealerPhone: string, time: string): PortalBinding {
  const { marketId, marketName, merchantId, merchantName, merchantAbbreviation, respoName, respoPhone } = merchant
  const number = String(merchants.rows.indexOf(merchant) + 1).padStart(5, '0')
  return {
    marketId,
    marketName,
    merchantId,
    merchantName,
    merchantAbbreviation,
    respoName,
    respoPhone,
    id: hexId('portal account', merchantId, channel),
    dealerId: `${channel === '1' ? 7 : 8}${number}`,
    dealerPhone,
    dealerTime: time,
    autoHomeTypeId: Number(channel) as 1 | 2,
  }
}
/** The first merchant of a market has both channels, most others the first. */
export const portalBindings = table<PortalBinding>('id', () =>
  merchants.rows.flatMap((merchant, index) => {
    const condition = conditionOf('portal', merchant.merchantId)
    if (condition === 'no account' || condition === 'not bound') return []
    const isFirst = merchantsOf(merchant.marketId)[0] === merchant
    const channels: Channel[] = condition === 'no representative' ? ['2'] : isFirst ? ['1', '2'] : ['1']
    return channels.map((channel) => portalBinding(merchant, channel, merchant.respoPhone, daysAgo(index + 5, 14, 20)))
  }),
)
export const bindingsOf = (merchantId: unknown) =>
  portalBindings.rows.filter((binding) => binding.merchantId === merchantId)

/** Whom the portal's account employs, under its own names. */
export const portalStaff = (dealerId: string) =>
  ['李娜', '陈志强', '周敏', '吴刚'].map((salesname, index) => ({
    salesid: `${dealerId}${index + 1}`,
    salesname,
    // The first is the staff account of the first merchant.
    salesphone: index ? `1395716600${index}` : '13800010008',
  }))

/** Who sells for a merchant at the portal. */
export interface PortalRep {
  id: string
  dealerId: string
  marketId: string
  merchantId: string
  salesId: string | null
  employeeName: string
  employeeMobile: string
}
export const portalReps = table<PortalRep>('id', () =>
  portalBindings.rows.flatMap(({ dealerId, marketId, merchantId, autoHomeTypeId }, index) => {
    if (conditionOf('portal', merchantId) === 'no representative') return []
    const count = index ? 1 : 3
    return portalStaff(dealerId)
      .slice(0, count)
      .map(({ salesid, salesname, salesphone }, place) => ({
        id: hexId('rep', salesid),
        dealerId,
        marketId,
        merchantId,
        salesId: place === 2 && autoHomeTypeId === 1 ? null : salesid,
        employeeName: salesname,
        employeeMobile: salesphone,
      }))
  }),
)

/** What was saved of a car for one channel. The stock car stays as it is. */
export interface PortalData {
  id: string
  [field: string]: unknown
}
export const portalData = table<PortalData>('id', () => [])

/** A stock car at the portal, on one channel. */
export interface PortalCar {
  autoHomeId: string
  carId: string
  autoHomeTypeId: Channel
  /** Of the market: "0" waiting, "1" approved, "2" rejected; "3" rejected by the portal. */
  reviewedStatus: string | null
  /** "1" on the portal, "2" sold, "3" under review, "4" refused, "5" taken down. */
  autoHomeState: string | null
  autoHomeReason: string | null
  salesId: string | null
  createBy: string | null
}
export const portalCars = table<PortalCar>('autoHomeId', () =>
  atPortal(cars.rows).map(([car, [autoHomeTypeId, reviewedStatus, autoHomeState, autoHomeReason = null]]) => ({
    autoHomeId: hexId('at portal', car.id, autoHomeTypeId),
    carId: car.id,
    autoHomeTypeId,
    reviewedStatus,
    autoHomeState,
    autoHomeReason,
    salesId: null,
    createBy: null,
  })),
)
/** Sent to the portal: under review there, or on show. */
export const isSent = ({ autoHomeState }: PortalCar) => autoHomeState === '1' || autoHomeState === '3'
export const departed = (car?: Car) => car && Object.assign(car, { carSynchroState: null, autohomeCarId: null })
/** "2" as sold, "5" taken down. */
export function leavePortal(record: PortalCar, state: '2' | '5') {
  record.autoHomeState = state
  departed(cars.find(record.carId))
}
/** Its owner or his account changes, or it is deleted: nobody could take it down later. */
export function withdraw(record: PortalCar) {
  if (isSent(record)) leavePortal(record, '5')
  else if (record.reviewedStatus === '0') portalCars.remove(record)
}
