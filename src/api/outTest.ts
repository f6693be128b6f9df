import { get, type PageAsk, type Paged, post } from '@/server/request'

/** What an outside inspector says of a car. Who fails stands on the market's black list. */
export interface Verdict {
  currentPlateNumber: string
  vin: string
  /** "1" passed, "2" failed. */
  inspectionStatus: string
  inspectionReason: string
  inspectionUrl: string
}
export interface OutsideInspection extends Verdict {
  id: string
  /** Who submitted it. */
  subCompanyName: string
  createDate: string
}
export interface OutsideQuery {
  subCompanyName: string
  /** The last six characters. */
  vin: string
  currentPlateNumber: string
  startTime: string | null
  endTime: string | null
}

export const addInspection = post<Verdict>('/invoice/addInspection')
/** What is not sent stays. */
export const eidtInspection =
  post<Pick<OutsideInspection, 'id' | 'vin' | 'currentPlateNumber'>>('/invoice/eidtInspection')
export const inspectionList = post<OutsideQuery & PageAsk, Paged<OutsideInspection> | null>('/invoice/inspectionList')
export const blacklist = post<OutsideQuery & PageAsk, Paged<OutsideInspection> | null>('/invoice/blacklist')
/** This month, of them failed and passed, and today. */
export const inspectionMonthDayNumber = post<OutsideQuery, Record<'n1' | 'n2' | 'n3' | 'n4', number>>(
  '/invoice/inspectionMonthDayNumber',
)
/** Takes a car off the black list. */
export const inspectionBlack = post<{ inspectionId: string; revokeReason: string }>('/invoice/inspectionBlack')
export const inspectionDetails = get<OutsideInspection | null, [id: string]>('/invoice/inspectionDetails')
