import { post } from '@/common/request'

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
