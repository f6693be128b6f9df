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
const anOrder = post<InspectionOrder & { testSource: '0' }>('/mailtruck/anOrderApp')
/** Orders an inspection by the market's own inspectors. */
export const anOrderApp = (order: InspectionOrder) =>
  anOrder({ ...order, testAssay: order.testAssay.trim(), testSource: '0' })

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
