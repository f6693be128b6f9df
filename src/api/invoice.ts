import { pick } from '@/common/pick'
import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** A used-car sale invoice as the lists give it. Flags and states are texts. */
export interface Invoice {
  id: string
  marketId: string
  currentPlateNumber?: Text
  vin: string
  /** Serial number. */
  orderNumber?: Text
  createdAt: string
  /** The state in words; some lists give its code. */
  invoiceStatus: string
  /** "0" new, "1" void, "2" wrong, "3" changed. */
  billStatus: string
  /** "0" to be paid, "1" paid, "3" refunded. */
  paymentStatus: string
  /** "1": a payment order is bound. */
  isPaymentOrderNo?: Text
  paymentOrderNo?: Text
  /** "0" blue, "1" red: it takes back another one. */
  invoiceType: string
  /** "0" or "Y" has a paper form, "1" or "N" is electronic only. */
  paperInvoiceFlag?: Text
  indicatorsStatus?: Text
  toVoidReason?: Text
  invoiceNumber?: Text
  invoiceTaxNo?: Text
  /** "1": the market issues through the tax service. */
  isTaxJoin?: Text
  /** "1": signed from afar, with a check of the person. */
  isRemoteRealNameAuth?: Text
  invoiceRemoteAuthId?: Text
  /** "1" a person. */
  isSellEnterprise?: Text
  /** "0": fees are taken from the company's balance. */
  isInvoicePayment?: Text
  /** "2" entered for a merchant, "1" for an agency. */
  isAgency?: Text
  subCompanyId?: Text
  subCompanyName?: Text
  businessType: string
  /** "场内车": the car stands in the market. */
  inventoryVehicles?: Text
  /** The fee, in yuan. */
  actualPrice?: string | number | null
  transactionPrice?: string | number | null
  newMasterPhone?: Text
  operationMarketType?: Text
  [field: string]: unknown
}

export interface InvoiceQuery {
  drawerType?: Text
  reverseIssueMark?: Text
  invoiceType?: Text
  buySellType?: Text
  /** When it was issued. */
  startTime: Text
  endTime: Text
  /** When it was entered. */
  startDate: Text
  endDate: Text
  marketId: Text
  merchantId: Text
  invoiceStatus: string
  paymentStatus: string
  billStatus: string
  isPaymentOrderNo?: Text
  energyCarType?: Text
  currentPlateNumber: string
  /** The last six characters. */
  vin: string
}
const listBody = ({ drawerType, reverseIssueMark, invoiceType, buySellType, ...query }: InvoiceQuery & PageAsk) => ({
  drawerType: drawerType || null,
  reverseIssueMark: reverseIssueMark || null,
  invoiceType: invoiceType || null,
  ...query,
  buySellType: buySellType || null,
})
const entered = post<object, Paged<Invoice> | null>('/invoicePreEntry/selectByMany')
/** The invoices with their states in words. */
export const invoiceSelectByMany = (query: InvoiceQuery & PageAsk) => entered(listBody(query))
const coded = post<object, Paged<Invoice> | null>('/invoice/selectByMany')
/** The same with the codes of the states. */
export const selectByMany = (query: InvoiceQuery & PageAsk) => coded(listBody(query))

/** Deletes an invoice that is not issued. */
export const deleteTicket = get<null, [id: string]>('/invoice/deleteInvoiceData')
/** Cancels an invoice that is not issued, whatever the path says. */
export const getInvoiceById = post<{ invoiceId: string; marketId: string }>('/invoice/getInvoiceById')

const BUYER =
  'isBuyEnterprise buyIdCardPortraitPath buyIdCardNationalPath buyIdCardHeadPortraitPath buyBusinessLicensePath ' +
  'actualPrice newMasterIdNum newMasterName newMasterPhone newMasterAddress marketId'
type Subject = Pick<Invoice, 'id' | 'marketId'>

const change = post<object>('/invoice/changeInvoice')
/** Issues it anew for another buyer; `operationType` "1" for a fee, "0" free. */
export const changeInvoice = (invoice: Subject, operationType: string) =>
  change({
    invoiceId: invoice.id,
    ...pick(invoice, `${BUYER} transactionPrice`),
    invoiceMarkType: '0',
    orderType: '4',
    operationType,
  })

const relocate = post<object>('/invoice/relocation')
/** Enters another place of registration. */
export const relocation = (invoice: Subject & Pick<Invoice, 'transactionPrice'>) =>
  relocate({
    invoiceId: invoice.id,
    ...pick(invoice, `${BUYER} businessType relocationType intoDmv transferProvince transferCity`),
    transactionPrice: Number.parseFloat(String(invoice.transactionPrice)),
  })

const voidAtMarket = post<object>('/invoice/westToVoid')
const voidAtService = post<object>('/baiwang/getInvoiceByCancel')
/** Voids an issued invoice; `operationType` "1" gives the fee back. */
export const westToVoid = (invoice: Invoice, toVoidReason: string, operationType: string) =>
  voidAtMarket({
    id: invoice.id,
    toVoidReason,
    paymentOrderNo: invoice.paymentOrderNo ?? null,
    operationType,
    marketId: invoice.marketId,
    vin: invoice.vin,
  })
/** The same through the outside invoice service. */
export const getInvoiceByCancel = (invoice: Invoice, reason: string) =>
  voidAtService({
    invoiceInvalidReason: reason.trim() || null,
    invoiceId: invoice.id,
    invoiceNo: invoice.invoiceNumber ?? null,
    marketId: invoice.marketId,
    paymentOrderNo: invoice.paymentOrderNo ?? null,
    operationMarketType: invoice.operationMarketType ?? null,
    vin: invoice.vin,
  })
