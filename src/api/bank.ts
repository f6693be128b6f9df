import { post } from '@/server/request'

export const getMediaImages = post<{ imageBase64String: string }, { media_id?: string } | null>('/bank/getMediaImages')

export interface BankBranch {
  bankCode: string
  bankName: string
}
export const selectOpeningBankByBankName = post<{ bankName: string }, BankBranch[] | null>(
  '/bank/selectOpeningBankByBankName',
)

type Text = string | null

/** The electronic account of somebody who sells a car. */
export interface BankBook {
  id: string
  /** "0" a person, "1" a company. */
  regType?: Text
  /** "1" being opened, "2" without a card, "3" open, "4" failed. */
  electStatus?: Text
  balanceAcctId?: Text
  bankAcctNo?: Text
  subjectType?: Text
  accountType?: Text
  contactMobileNumber?: Text
  idCardName?: Text
  idCardNum?: Text
  idCardFront?: Text
  idCardBack?: Text
  licenseCompanyName?: Text
  licenseCode?: Text
  licenseUrl?: Text
  licenseCompanyAddress?: Text
}
type Identity =
  { regType: '0'; idCardName: Text; idCardNum: Text } | { regType: '1'; licenseCompanyName: Text; licenseCode: Text }
/** Nothing when the bank does not know him. */
export const getBankBookByPro = post<Identity, BankBook | null>('/bank/getBankBookByPro')

interface Confirmed {
  balanceAcctId?: Text
  paymentPassword: string
}
/** Cancels a purchase; what was paid comes back. */
export const cancelBuyCarOrder = post<Confirmed & { id: string }>('/bank/cancelBuyCarOrder')
/** What was paid comes back, and the purchase stays. */
export const buyCarOrderRefund = post<Confirmed & { id: string }>('/bank/buyCarOrderRefund')
/** Where the money of a purchase goes back to. Amounts in yuan. */
export const selectRefundInfoByOrderId = post<
  { id: string },
  { settledAmount?: number; alreadyPaid?: number; recvBankName?: Text; recvRelAcctNo?: Text } | null
>('/bank/selectRefundInfoByOrderId')

/** Cancels a sale; the buyer gets back what he paid. */
export const getSellCarCancelById = post<Confirmed & { orderId: string }>('/bank/getSellCarCancelById')
export interface RefundOutcome {
  code: number | string
  result?: Text
  reason?: Text
}
/** The buyer gets back what he paid, payment by payment. */
export const getSellCarRefundById = post<Confirmed & { orderId: string }, RefundOutcome[] | null>(
  '/bank/getSellCarRefundById',
)
/** Cancels a collection. */
export const getCancelById = post<{ id: string; paymentPassword: string }>('/bank/getCancelById')
