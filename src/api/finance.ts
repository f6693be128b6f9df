import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null | undefined

/** A financed car that is to leave the market for a while. */
export interface TemporaryExit {
  marketName: Text
  marketId: Text
  merchantId: Text
  orderSn: Text
  expectOutDate: string
  estimateBackDate: string
  channelPartner: string
  vin: string
  outReason: string
  frozenType: string
  carId: string
  financeCompanyCarId: Text
  financeCompanyId: Text
}
export const applyOut = post<TemporaryExit>('/finance/applyOut')

/** The same as the market sees it: whether the car may leave, and where it is. */
export interface FinanceExit {
  id: string
  carId: string
  marketId: Text
  marketName: Text
  merchantId: Text
  merchantName: Text
  seriesName: Text
  styleName: Text
  vin: Text
  orderSn: Text
  financeCompanyId: Text
  financeCompanyName: Text
  frozenType: Text
  outReason: Text
  expectOutDate: Text
  estimateBackDate: Text
  applyDate: Text
  applyBy: Text
  /** "0" waits, "1" approved, "2" rejected, "3" nobody decided in time. */
  auditStatus: string
  /** Once it was out: "0" back in time, "1" overdue, "2" back late. */
  controlStatus?: Text
  /** "0" in, "1" out. */
  inOutState?: Text
  inOutTime?: Text
  /** Its passages. */
  loanArr?: { carState: string; inOutTime: string; overTime?: Text }[] | null
}
export type ExitQuery = Record<
  | 'marketId'
  | 'merchantId'
  | 'vin'
  | 'frozenType'
  | 'auditStatus'
  | 'controlStatus'
  | 'orderSn'
  | 'financeCompanyId'
  | 'financeCompanyName'
  | 'startTime'
  | 'endTime',
  string | null
>
export const selectTempMany = post<ExitQuery & PageAsk, Paged<FinanceExit> | null>('/finance/selectTempMany')
export const tempInfo = get<FinanceExit, [id: string]>('/finance/tempInfo')

export type ExitVerdict = Pick<FinanceExit, 'id' | 'carId' | 'outReason' | 'estimateBackDate' | 'expectOutDate'>
const pass = post<ExitVerdict & { auditStatus: '1' }, null>('/finance/getPassApplyById')
export const getPassApplyById = (verdict: ExitVerdict) => pass({ ...verdict, auditStatus: '1' })
const reject = post<ExitVerdict & { auditStatus: '2'; rejectedReason: string }, null>('/finance/getNoPassApplyById')
export const getNoPassApplyById = (verdict: ExitVerdict & { rejectedReason: string }) =>
  reject({ ...verdict, auditStatus: '2' })
export const getUnApplyOutById = post<{ id: string }, null>('/finance/getUnApplyOutById')
