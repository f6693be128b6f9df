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
