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

/** An electronic account and what its holder has registered. In calls it goes by its `id`. */
export interface BankBook {
  id: string
  /** "0" a person, "1" a company. */
  regType?: Text
  /** "1" an enterprise, "2" a business of one person. */
  subjectType?: Text
  /** "1" private, "2" public. */
  accountType?: Text
  balanceAcctId?: Text
  /** The card; `relAcctNo` is the account itself. */
  bankAcctNo?: Text
  relAcctNo?: Text
  /** The holder's name. */
  bankName?: Text
  bankCodeName?: Text
  bankingHouseName?: Text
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
/** That of somebody who sells a car. */
export interface SellerBook extends BankBook {
  /** "1" being opened, "2" without a card, "3" open, "4" failed. */
  electStatus?: Text
}
/** The merchant's own. Amounts in yuan. */
export interface OwnBook extends BankBook {
  /** Can be withdrawn. */
  settledAmount?: number | string | null
  /** Waits for its settlement. */
  settAmount?: number | string | null
  /** "1": none yet, as with the password. */
  isBankBinding?: Text
  isPassword?: Text
}
type Registered = Pick<BankBook, 'regType' | 'subjectType' | 'accountType'>
/** The account is a company's, which names its bank. */
export const isHasBank = ({ regType, subjectType, accountType }: Registered) =>
  regType === '1' && (subjectType === '1' || (subjectType === '2' && accountType === '2')) ? '1' : '0'

/** Who somebody is for the bank. */
export type Identity =
  { regType: '0'; idCardName: Text; idCardNum: Text } | { regType: '1'; licenseCompanyName: Text; licenseCode: Text }
/** Nothing when the bank does not know him. */
export const getBankBookByPro = post<Identity, SellerBook | null>('/bank/getBankBookByPro')

const account = post<{ joinId: string }, OwnBook | null>('/bank/selectElectronicAccountInfo')
export const selectElectronicAccountInfo = (joinId: string) => account({ joinId })
/** Registers an account: the merchant's own, or that of somebody who sells to him. */
export const getRegbank = post<object>('/bank/getRegbank')
export const getRegbankClient = post<object>('/bank/getRegbankClient')

export interface CardBinding {
  id: string
  /** The holder's name. */
  bankName: Text
  bankAcctNo: Text
  bankCode: Text
  bankBranchCode: Text
  bankCodeName: Text
  contactMobileNumber: Text
}
export const bindABankCard = post<CardBinding>('/bank/bindABankCard')
export const bankCardByClient = post<CardBinding>('/bank/bankCardByClient')

interface Account {
  id: string
  joinId: string
}
export const setAPassword = post<Account & { paymentPassword: string }>('/bank/setAPassword')
/** Is it the right one? */
export const selectPassword = post<{ id: string; paymentPassword: string }>('/bank/selectPassword')
export const updatePassword = post<Account & { paymentPassword: string; newPassWord: string }>('/bank/updatePassword')
export const sendForgetPassWordSms = post<{ id: string; contactMobileNumber: string }>('/bank/sendForgetPassWordSms')
export const forgetPassWord = post<Account & { code: string; contactMobileNumber: string; paymentPassword: string }>(
  '/bank/forgetPassWord',
)

/** The amount in yuan, as it was typed. */
export const withdrawals = post<{ id: string; withdrawalAmount: string; paymentPassword: string }>('/bank/withdrawals')

export interface BillAsk {
  joinId: string
  /** The first second of the month. */
  createTime: string
  /** "0" to "6"; all when empty. */
  operationType: Text
}
export interface Bills {
  monthTotal?: { income?: number; disburse?: number; surplus?: number } | null
  /** Here the kind is a word. */
  list?: { operationType: Text; amount: number; balanceAmount: number; dateTime: string }[] | null
}
export const selectAccountDetails = post<BillAsk, Bills | null>('/bank/selectAccountDetails')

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
