import { type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** One payment that the buyer of a car is asked for. */
export interface Collection {
  id: string
  createdAt?: Text
  status?: Text
  /** "0" a bank transfer, "1" a card terminal. */
  payType?: Text
  payNo?: Text
  /** In fen. */
  amount?: number | null
  recvBankAcctName?: Text
  largePaymentNo?: Text
  expiredAt?: Text
}
/** Those of one sale. */
export const getPayCarByMany = post<PageAsk & { orderId: string }, Paged<Collection> | null>('/payCar/getPayCarByMany')
export const getPayCarById = post<{ id: string }, Collection | null>('/payCar/getPayCarById')

type Amount = number | string | null

export interface SettlementQuery {
  marketId: Text
  relationId: Text
  merchantId: Text
  vin: Text
  orderNum: Text
  brandName: Text
  seriesName: Text
  startTime: Text
  endTime: Text
  /** "0" paid through the bank, "1" the online ledger. */
  bankClearType: '0' | '1'
}
/** What a sold car has brought. Amounts in yuan. */
export interface CarSettlement {
  id: string
  orderNum?: Text
  seriesName?: Text
  styleName?: Text
  licensePlate?: Text
  vin?: Text
  sharePath?: Text
  bankClearType?: Text
  transactionType?: Text
  /** "0" waits, "1" settled. */
  settleStatus?: Text
  settleFinishTime?: Text
  buyPrice?: Amount
  finalPrice?: Amount
  /** The fee of the card terminal. */
  posAmount?: Amount
  shareAmount?: Amount
  valueAddTaxAmount?: Amount
  addTaxAmount?: Amount
  stampTaxAmount?: Amount
  itemArr?: { itemName?: Text; itemAmount?: Amount }[] | null
}
/** Several cars settled together, in the list packed into one text. */
export interface FinishedSettlement {
  id: string
  orderNum?: Text
  carArr?: Text
  settleFinishTime?: Text
  shareAmount?: Amount
}
export const getPaySettByMany = post<SettlementQuery & PageAsk, Paged<CarSettlement> | null>('/payCar/getPaySettByMany')
export const getPaySettFinishByMany = post<SettlementQuery & PageAsk, Paged<FinishedSettlement> | null>(
  '/payCar/getPaySettFinishByMany',
)

const car = post<{ id: string }, CarSettlement | null>('/payCar/getPaySettById')
export const getPaySettById = (id: string) => car({ id })

export interface SettledCar {
  orderSettId: string
  seriesName?: Text
  styleName?: Text
  licensePlate?: Text
  vin?: Text
  transactionType?: Text
  finalPrice?: Amount
}
export interface FinishedDetail {
  settleStatus?: Text
  finishCarArr?: SettledCar[] | null
  /** Addresses of pictures, joined by ",". */
  payArr?: { settlementPayVoucherUrl?: Text; settlementInvoiceUrl?: Text }[] | null
}
const settlement = post<{ id: string }, FinishedDetail | null>('/payCar/getSettFinishInfoById')
export const getSettFinishInfoById = (id: string) => settlement({ id })
