import { post } from '@/server/request'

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
