import { type PageAsk, type Paged, post } from '@/server/request'

export interface TestCard {
  id: string
  cardTypeName: string
}
/** The kinds of cards that a market binds to inspected cars. */
export const getTestCardByMarketId = post<{ marketId: string }, TestCard[] | null>('/testing/getTestCardByMarketId')

export interface BlackListed {
  /** The callers tell by it whether the entry concerns them. */
  vehicleType: string
  /** "0" warns, "1" refuses. */
  limitStatus: string
  abnormalCauses: string
}
/** Gives nothing for a VIN that is not on the market's black list. */
export const testBlacklistByVin = post<{ marketId: string; vin: string }, BlackListed | null>(
  '/testing/testBlacklistByVin',
)

type Text = string | null
export interface InspectionQuery {
  marketId?: Text
  merchantId?: Text
  testAssay: Text
  /** The last six characters. */
  vin: string
  orderResultTesting: Text
  /** The inspector's name. */
  fullName: Text
  currentPlateNumber: string
  startTime?: Text
  endTime?: Text
  /** Product or order number. */
  stitles?: Text
  /** "1": reports that were uploaded by hand. */
  orderPushType?: Text
  orderSource?: Text
  auditStatus?: Text
}

export interface Inspection {
  id: string
  orderSn?: Text
  /** The number that lists show. */
  orderSnLastId?: Text
  carId: string
  vin: string
  seriesName?: Text
  styleName?: Text
  /** Addresses joined by commas. */
  carImg?: Text
  sharePath?: Text
  testingCompany: string
  testAssay: string
  goodsName?: Text
  merchantName?: Text
  createDate: string
  /** In yuan. */
  consumerPrice?: string | number | null
  orderResultTesting: string
  /** "0": ordered through the app, which may then go on with it. */
  testSource: string
  testingUrl?: Text
  [field: string]: unknown
}

/** Whole days, unless the filter already holds times. */
const bound = (day: Text | undefined, time: string) => (!day ? null : day.endsWith(time) ? day : day + time)
/** What the list and its counts are asked for. */
export const inspectionFilter = ({ merchantId, startTime, endTime, ...query }: InspectionQuery) => ({
  marketId: query.marketId,
  relationId: merchantId,
  testAssay: query.testAssay,
  vin: query.vin,
  orderResultTesting: query.orderResultTesting,
  fullName: query.fullName,
  currentPlateNumber: query.currentPlateNumber,
  startTime: bound(startTime, ' 00:00:00'),
  endTime: bound(endTime, ' 23:59:59'),
  orderPushType: query.orderPushType,
})
const inspections = post<object, Paged<Inspection> | null>('/testing/selectByMany')
export const screenResultApp = (query: InspectionQuery & PageAsk) => {
  const { pageNum, pageSize, stitles, orderSource, auditStatus } = query
  return inspections({ pageNum, pageSize, ...inspectionFilter(query), stitles, orderSource, auditStatus })
}

interface CarInspection<Company extends string> {
  carId: string
  testAssay: string
  testingCompany: Company
}
const order268 = post<object>('/testing/order268v')
const orderPushed = post<object>('/testing/getPushOrder')
export const order268v = (order: CarInspection<'5'>) => order268({ ...order, testSource: '0' })
export const getPushOrder = (order: CarInspection<'7'>) => orderPushed({ ...order, testSource: '0' })

export interface UploadedReport {
  carId: string
  testAssay: string
  testingCompany: string
  orderSn: Text
  vin?: Text
  currentPlateNumber: Text
  pcReportUrl: Text
  marketId?: Text
  merchantId?: Text
}
/** A report that was made elsewhere; the inspection side looks at it first. */
export const uploadOrderByMany = post<UploadedReport>('/testing/uploadOrderByMany')

const pull = post<object>('/testing/getAddedTensionBy268V')
/** The report of an order that was placed elsewhere takes the place of the car's own. */
export const getAddedTensionBy268V = (order: {
  orderSn: string
  marketId?: Text
  merchantId?: Text
  vin?: Text
  carId: string
}) => pull({ ...order, testType: '1' })
