import { type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null
type Amount = string | number | null

/** Orders of the dealer platform for one car. Amounts in yuan. */
export interface DealerOrder {
  id: string
  carId: string
  joinId?: Text
  /** Its invoice of the transfer. */
  invoiceId?: Text
  isInvoiceTransfer?: Text
  transferStatus?: Text
  orderTime?: Text
  /** "0" a person, "1" a company. */
  bodyType?: Text
  corporateName?: Text
  companyName?: Text
  [field: string]: unknown
}
export interface PurchaseOrder extends DealerOrder {
  buyPrice?: Amount
  // Paid through the bank.
  alreadyPaid?: Amount
  ownerName?: Text
  buyDate?: Text
  buyOrderStatus?: Text
  // Kept in the online ledger.
  sellerType?: Text
  sellerName?: Text
  carStatus?: Text
}
export interface SaleOrder extends DealerOrder {
  // Paid through the bank.
  fixedPrice?: Amount
  finalPrice?: Amount
  receivedPayment?: Amount
  customerName?: Text
  saleName?: Text
  payFullDate?: Text
  saleOrderStatus?: Text
  // Kept in the online ledger.
  depositAmount?: Amount
  transactionPrice?: Amount
  buyType?: Text
  buyName?: Text
  sellCarStatus?: Text
}

export interface DealerOrderQuery extends PageAsk {
  carId?: Text
  marketId?: Text
  relationId?: Text
  merchantId?: Text
  /** "0" purchases, "1" sales. */
  orderType: '0' | '1'
  [filter: string]: unknown
}
type Orders = Paged<PurchaseOrder & SaleOrder> | null

/** Orders that are paid through the bank. */
export const getCompanyCarByMany = post<DealerOrderQuery, Orders>('/companyCar/getCompanyCarByMany')
/** Orders of the online ledger. */
export const getCompanyCarPendByMany = post<DealerOrderQuery, Orders>('/companyCar/getCompanyCarPendByMany')
