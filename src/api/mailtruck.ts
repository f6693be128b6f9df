import { post } from '@/server/request'
import { me } from '@/session/me'

import { inspectionFilter, type InspectionQuery } from './testing'

export interface Certification {
  /** "0": the check found nothing. */
  noSeriousAccident: string
  noBurningAccident: string
  noBubbleAccident: string
  marketAbbreviation: string
  createDate: string
  /** Running number of the market's certifications. */
  countTotal: string | number
  testReportTitle?: string | null
  [field: string]: unknown
}

const results = post<{ orderSn: string }, Certification[] | null>('/mailtruck/certificationResults')
export const certificationResults = (orderSn: string) => results({ orderSn })

export interface InspectionOrder {
  vin: string
  carId: string
  carNo?: string | null
  /** The kind of inspection. */
  testAssay: string
  marketId?: string | null
  orderSn?: string | null
  merchantId?: string | null
}
const anOrder = post<InspectionOrder & { testSource: '0'; testingCompany: '1' }>('/mailtruck/anOrderApp')
/** Orders an inspection by the market's own inspectors. */
export const anOrderApp = (order: InspectionOrder) =>
  anOrder({ ...order, testAssay: order.testAssay.trim(), testSource: '0', testingCompany: '1' })

export interface InspectionCounts {
  /** Running, waiting, and to be approved. */
  conductTotal: string | number
  stayTotal: string | number
  verifyTotal?: string | number
}
const counts = post<object, InspectionCounts | null>('/mailtruck/screenResultAppStatistics')
export const screenResultAppStatistics = (query: InspectionQuery) => counts(inspectionFilter(query))

export interface InspectionKind {
  testAssay: string
  testingName: string
}
const kinds = post<{ marketId: string | null }, InspectionKind[] | null>('/mailtruck/screenApp')
/** The kinds of inspection that the user's market has. */
export const getTestingType = () => kinds({ marketId: me.marketId })

export interface Documents {
  orderSn: string
  carId: string
  marketId: string
  /** Months. */
  validateDate?: string
  forceInsuranceDate?: string
  businessInsuranceDate?: string
  transferNum?: string | number
  /** "0" missing, "1" there; so are all that follow. */
  vesselTax?: string
  isRegistration?: string
  isInvoice?: string
  isTaxCertificate?: string
  isImported?: string
  isVehicleSelection?: string
  isVehicleTools?: string
  isMaintain?: string
}
/** What the inspection does not ask for stays out of the record. */
export const certificatesApp = post<Documents>('/mailtruck/certificatesApp')

// The parts of a report. Of those that tell of the one car only the first entry counts.

type Part = Record<string, string | number | null | undefined>
const part = <T>(name: string) => {
  const ask = post<{ orderSn: string }, T[] | null>(`/mailtruck/${name}`)
  return (orderSn: string) => ask({ orderSn })
}
export const carBasic = part<Part>('carBasic')
export interface ReportSummary {
  describeList?: { testDispose: string; describe: string | null }[] | null
}
export const carSummary = part<ReportSummary>('carSummary')
export const carCertificates = part<Part>('carCertificates')

export interface FlawItem {
  secondaryClassificationName: string
  /** "1": nothing found. */
  isNormal: string
  isResultDesc?: string | null
  /** Addresses joined by commas. */
  urlImage?: string | null
  remarks?: string | null
  flawRemarks?: string | null
}
export interface FlawGroup {
  topCategoryName: string
  /** How many of its items have a fault. */
  accidentNumber: string | number
  mailtruckTestFlawQueries: FlawItem[] | null
}
export const carTestFlaw = part<FlawGroup>('carFlaw')

export interface NamedPhoto {
  imgUrl: string | null
  secondaryClassificationName: string
}
export const carPhotoQuery = part<NamedPhoto>('carPhotoQuery')
export const carPhotoQueryFlaw = part<{ urlImages: string[] | null; secondaryClassificationName: string }>(
  'carPhotoQueryFlaw',
)
/** A picture kept as evidence, and its note. */
export interface PictureReceipt {
  receiptPictureUrl: string
  receiptName: string
}
export const pictureReceiptsQuery = part<PictureReceipt>('pictureReceiptsQuery')
