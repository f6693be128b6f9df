import { pick } from '@/common/pick'
import { get, type PageAsk, type Paged, post } from '@/server/request'
import { getMarketIdGlo } from '@/session/power'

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

/** A stored invoice; of the user's own market when none is named. */
export const ticketInfoByIdPost = ({ id, marketId }: { id: string; marketId?: Text }) =>
  stored({ id, marketId: getMarketIdGlo(marketId) })
const stored = post<{ id: string; marketId: string }, Invoice>('/invoice/getInvoiceInfoById')

// What a form saves. Its bodies are made in `shared/invoice/bodies.ts`.

/** A new invoice. */
export const addTicket = post<object>('/invoicePreEntry/save')
/** An invoice that is not issued yet. */
export const alterTicket = post<object>('/invoice/alterTicket')
export const upDraftsBox = post<object>('/invoice/upDraftsBox')

/** An invoice that somebody will go on with. */
export interface Draft extends Partial<Omit<Invoice, 'id'>> {
  id: string
  draftBoxType: string
  createdAt: string
  marketName?: Text
  /** Who saved it. */
  subUserName?: Text
}
export interface DraftQuery {
  marketId: Text
  marketName: Text
  merchantId: Text
  relationId: Text
  draftBoxType: Text
  currentPlateNumber: Text
  /** The last six characters. */
  vin: Text
  startTime: Text
  endTime: Text
  startDate?: Text
  endDate?: Text
}
export const selectBoxByMany = post<DraftQuery & PageAsk, Paged<Draft> | null>('/invoice/selectBoxByMany')
export const boxInfo = get<Draft | null, [id: string]>('/invoice/boxInfo')
/** Deletes the draft, whatever the path says. */
export const invoiceDataBox = get<null, [id: string]>('/invoice/invoiceDataBox')
/** The draft of a car, if somebody has begun one. */
export const selectIsExistDraftBoxsData = post<
  { marketId: string; currentPlateNumber: string; vin: string; draftBoxType: '1' },
  { draftId: Text } | null
>('/signContract/selectIsExistDraftBoxsData')

// What a form looks up.

export interface IssuingRole {
  roleId: string
  /** 车商角色 or 代办角色. */
  deptName: string
}
export const invoiceRecordGetRoleByMaketId = get<IssuingRole[] | null, [marketId: string]>('/invoiceRecord/getRole')
export interface Agency {
  agencyId: string
  agencyName: string
}
export const agencySelectAllByMarketId = get<Agency[] | null, [marketId: string]>('/agency/selectAllByMarketId')

/** A person or company that a merchant or agency has put on record. */
export interface PartyRecord {
  recordId: string
  recordName: string
  /** "1" a person, "2" an enterprise, "3" a small business. */
  isEnterprise: string
  idcNumber: Text
  address: Text
  phone: Text
  idCardPortraitPath: Text
  idCardNationalPath: Text
  idCardHeadPortraitPath: Text
  businessLicensePath: Text
  idCardInfoPath: Text
}
const records = post<object, PartyRecord[] | null>('/invoiceRecord/selectAll')
export const invoiceRecordSelectAll = (issuer: { marketId: Text; merchantId?: Text; agencyId?: Text }) =>
  records({
    marketId: issuer.marketId || null,
    merchantId: issuer.merchantId || null,
    agencyId: issuer.agencyId || null,
  })

/** In yuan; null or 0 stands for none. */
export interface InvoiceDiscount {
  /** When a party on record is used. */
  minRecordPrice?: number | null
  minInvoicePrice?: number | null
}
const discount = post<object, InvoiceDiscount | null>('/invoiceRecordDiscount/calculateFare')
export const invoiceRecordDiscount = ({ marketId, merchantId, agencyId, roleId, ...issuer }: Record<string, Text>) =>
  discount({
    marketId: marketId || null,
    subCompanyId: merchantId || agencyId,
    subCompanyName: issuer.merchantName || issuer.agencyName,
    isAgency: merchantId ? '2' : '1',
    roleId: roleId || null,
  })

export interface VehicleOffice {
  name: string
  /** "1": mostly it is this one. */
  isDefault?: Text
}
export const getDmvListByMarketId = post<{ marketId: string }, VehicleOffice[] | null>('/dmvList/getDmvList')

/** Whether the car stands in the market is told by the message: "场内车" or another text. */
export const hasCar = (car: { vin: string; marketId: string }) => inStock(car.marketId, car.vin)
const inStock = get<{ currentPlateNumber?: Text } | null, [marketId: string, vin: string]>('/invoice/isHasCar')
/** The last invoice of the car in this market, for its buyer now sells. */
export const isBuyIndexMany = (car: { vin: string; marketId: string }) => lastBought(car.marketId, car.vin)
const lastBought = get<Invoice | null, [marketId: string, vin: string]>('/invoice/isBuyIndexMany')
/** Invoices of a party, found by its name and kind. */
export const getLastInvoiceInfo = post<{ marketId: string; [party: string]: string }, Invoice[] | null>(
  '/invoice/getLastInvoiceInfo',
)
export const getLastInvoiceTimeByVin = post<{ vin: string; marketId: string }, { invoiceAt?: Text } | null>(
  '/invoice/getLastInvoiceTimeByVin',
)
export const getLastInvoiceTimeByPlate = post<
  { currentPlateNumber: string; marketId: string },
  { invoiceAt?: Text } | null
>('/invoice/getLastInvoiceTimeByPlate')

type Fee = number | string | null
/** The fee that goes by the vehicle. */
export const paysMethod = post<
  Record<'marketId' | 'vin' | 'businessType' | 'vehicleType' | 'displacement' | 'currentPlateNumber', string>,
  Fee
>('/pays/method')
const feeByBusiness = post<object, Fee>('/pays/westMethod')
/** The fee that goes by the kind of business. */
export const paysWestMethod = (marketId: string, businessType: string, isNotRelocation = 0) =>
  feeByBusiness({ marketId, businessType, isNotRelocation })

/** Deletes an invoice that is not issued. */
export const deleteTicket = get<null, [id: string]>('/invoice/deleteInvoiceData')
/** Cancels an invoice that is not issued, whatever the path says. */
export const getInvoiceById = post<{ invoiceId: string; marketId: string }>('/invoice/getInvoiceById')

const BUYER =
  'isBuyEnterprise buyIdCardPortraitPath buyIdCardNationalPath buyIdCardHeadPortraitPath buyBusinessLicensePath ' +
  'actualPrice newMasterIdNum newMasterName newMasterPhone newMasterAddress marketId'
type Subject = Pick<Invoice, 'id' | 'marketId'> & { [field: string]: unknown }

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
/** The same from the older list, which knows no more than these. */
export const voidById = (id: string, toVoidReason: string) =>
  voidAtMarket({ id, toVoidReason, paymentOrderNo: null, operationType: null, marketId: null, vin: null })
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
