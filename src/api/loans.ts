import { pick } from '@/common/pick'
import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null | undefined
/** In ten thousand yuan; the server writes some of them as texts. */
type Amount = number | string | null | undefined

/** A car on which money is lent, or may be. */
export interface PledgedCar {
  id: string
  vin: Text
  rFid?: Text
  imgUrl?: Text
  brandName?: Text
  seriesName?: Text
  styleName?: Text
  styleId?: Text
  licensedAt?: Text
  mileage?: Amount
  appraisalPrice: Amount
  /** In ten thousand yuan, whatever its name says. */
  newCarGuidePriceCents?: Amount
  /** "1" pledged, "0" released. */
  pledgeState?: Text
  /** "0" thawed, anything else frozen. */
  frozenStatus?: Text
  frozenDate?: Text
  /** Shows what its valuation rests on. */
  pictureUrl?: Text
}

/** A loan on cars of a merchant. */
export interface Loan {
  id: string
  orderSn: string
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  respoName?: Text
  respoPhone?: Text
  applyDate: string
  applyMoney: Amount
  fundingChannels: Text
  /** How far the market has come with it. */
  applyStatus: Text
  /** How far the lender has come; "200": the loan runs. */
  bankCode: Text
  /** The lender's page for drawing the money. */
  bankUrl?: Text
  /** The VINs of its cars. */
  applyArr?: string[] | null
  applyCarArr?: PledgedCar[] | null
  /** The cars before a change of the pledge that is still open. */
  applyOldCarArr?: PledgedCar[] | null
  /** State of the latest change of the pledge; "4" is in force. */
  applyState?: Text
}

/** A finance company has cars of a merchant frozen. */
export interface CompanyOrder {
  id: string
  orderSn: string
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  channelPartner: string
  frozenStatus: string
  createDate: string
  settleDate?: Text
  /** Joined by commas. */
  vin: string
  respoName?: Text
  merchantPhone?: Text
  coverUrl?: Text
  brandName?: Text
  styleName?: Text
}

export type LoanQuery = Record<
  | 'marketId'
  | 'marketName'
  | 'merchantId'
  | 'merchantName'
  | 'orderSn'
  | 'channelPartner'
  | 'frozenStatus'
  | 'fundingChannels'
  | 'applyStatus'
  | 'bankCode'
  | 'vin',
  string | null
>
export const holdByMany = post<LoanQuery & PageAsk, Paged<Loan> | null>('/finance/holdByMany')
export const selectMany = post<LoanQuery & PageAsk, Paged<CompanyOrder> | null>('/finance/selectMany')
export const orderSnHoldInfo = get<Loan | null, [id: string, merchantId: Text]>('/finance/orderSnHoldInfo')
export const manyInfo = get<CompanyOrder | null, [id: string]>('/finance/manyInfo')

/** In yuan. */
export interface Repayment {
  backMoney: Amount
  totalAmount: Amount
  backDate?: Text
}
export const backMoneyInfo = get<Repayment[] | null, [orderSn: string]>('/finance/backMoneyInfo')

export interface LoanLogEntry {
  id: string
  /** May carry blanks. */
  applyType: string
  applyBy?: Text
  applyDate?: Text
  /** The change of the pledge that an entry "11" stands for. */
  plegeLogId?: Text
}
export const getMyLog = post<{ applyId: string; applyType?: '11' }, LoanLogEntry[] | null>('/pledge/getMyLog')
/** The same for staff of the lowest rank. */
export const myLog = get<LoanLogEntry[] | null, [id: string]>('/finance/myLog')

// Asking for a loan.

/** A car in stock that may be pledged. */
export interface FreeCar {
  id: string
  vin: Text
  seriesName?: Text
  styleName?: Text
  sharePath?: Text
  coverUrl?: Text
  licensedAt?: Text
  mileage?: Amount
  styleId?: Text
}
export const applyCarList = post<void, FreeCar[] | null>('/finance/applyCar')
const apply = post<{ applyMoney: number; applyVin: string; applyCarId: string; applyType: '1' }>('/finance/applyMoney')
export const subMitApplyMoney = (asked: { applyMoney: number; applyVin: string; applyCarId: string }) =>
  apply({ ...asked, applyType: '1' })

// Other cars for the same loan.

export interface PledgeChoice {
  /** State of the latest change of the pledge; "4" is in force. */
  applyStatus: Text
  yesApplyCar?: PledgedCar[] | null
  oldApplyCar?: PledgedCar[] | null
  noApplyCar?: PledgedCar[] | null
}
export const myPcPledge = get<PledgeChoice, [id: string, merchantId: Text]>('/finance/myPcPledge')
export const myPledge = get<PledgeChoice, [id: string]>('/finance/myPledge')

/** Has the server keep the valuation of a car. */
export const getVerifyCar = post<{ carId: string; newCarGuidePriceCents: Amount; appraisalPrice: Amount }>(
  '/pledge/getVerifyCar',
)
type Surplus = { assessTotalPrice: number; applyId: string }
/** Do the cars cover the loan? */
export const getSurplusMoneyByIdH5 = post<Surplus>('/pledge/getSurplusMoneyById')
export const getSurplusMoneyPcById = post<Surplus>('/pledge/getSurplusMoneyPcById')

const CHANGE = [
  'applyId orderSn applyVin applyCarId applyOldVin applyOldCarId assessTotalPrice applyVinArr applyCarIdArr',
  'bankCode marketId merchantId applyStatus applyReplaceVin applyReplaceCarId applyBeReplaceVin applyBeReplaceCarId',
] as const
const change = (path: string) => {
  const send = post<object>(path)
  return (record: Record<string, unknown>) => send(pick(record, ...CHANGE))
}
export const myPledgeSubH5 = change('/pledge/myPledgeSub')
export const myPcPledgeSub = change('/pledge/myPcPledgeSub')
/** Without valuation. */
export const myPerPledgeSub = change('/pledge/myPerPledgeSub')

/** A loan as seen from the latest change of its pledge. */
export interface PledgeInfo extends Loan {
  newCarGuidePriceCents?: Amount
  isFinancialSystem?: Text
  isSecondReview?: Text
  /** Channels whose loans are reviewed twice. */
  isFundingChannels?: Text
}
export const getPlegeInfoById = post<{ applyId: string }, PledgeInfo | null>('/pledge/getPlegeInfoById')
export const myApplyLogById = get<Pick<Loan, 'applyCarArr' | 'applyOldCarArr'> | null, [change: string]>(
  '/finance/myApplyLogById',
)

// Release and repayment.

export interface Release {
  ApplyCar?: PledgedCar[] | null
  applyIno: Pick<Loan, 'marketId' | 'merchantId' | 'applyMoney' | 'orderSn'> & { applyCarId: Text; applyVin: Text }
}
export const myPcThaw = get<Release, [id: string, merchantId: Text]>('/finance/myPcThaw')
export const myPcThawSub = post<object>('/finance/myPcThawSub')

/** PF: the whole loan. PP: a part of it. */
export type RepaymentKind = 'PF' | 'PP'
/** Works a repayment out, in yuan. The server keeps it for the payment that follows. */
export const trialMoney = post<
  { backMoney: string; orderSn: string; receiptType: RepaymentKind },
  { surplusAmount: Amount } | null
>('/finance/trialMoney')
/** Gives the lender's page for what was worked out last. */
export const payBackMoney = post<{ orderSn: string }, { loanUrl?: Text } | null>('/finance/payBackMoney')

// Who may borrow.

/** The page on which the person goes on. */
export const inquiryByUserIdCard = get<string | null, [idCard: string]>('/finance/inquiryByUserIdCard')
/** A JSON text. */
export const getInquiryByUserIdCard = get<string | null, [idCard: string]>('/finance/getInquiryByUserIdCard')
