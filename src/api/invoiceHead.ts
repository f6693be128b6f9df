import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** A party that is entered on invoices again and again. */
export interface InvoiceTitle {
  id: string
  marketId: Text
  /** "0" a person, "1" an enterprise, "2" a small business. */
  invoiceHeadType: Text
  identityCardFront: Text
  identityCardBack: Text
  businessLicenseUrl: Text
  personalCompanyName: Text
  /** Of the identity card or the business licence. */
  personalCompanyCode: Text
  personalCompanyAddress: Text
  contactNumber: Text
}
export interface TitleQuery {
  marketId: Text
  merchantId: Text
  personalCompanyName: string
  personalCompanyCode: string
  invoiceHeadType: string
  [field: string]: Text
}

/** Adds a title, or replaces the one whose id it carries. */
export const addInvoiceCommonHead = post<Omit<InvoiceTitle, 'id'> & { id: Text }>('/invoiceHead/upInvoiceCommonHead')
export const selectInvoiceCommonHeadByMany = post<TitleQuery & PageAsk, Paged<InvoiceTitle> | null>(
  '/invoiceHead/selectInvoiceCommonHeadByMany',
)
export const invoiceCommonHeadById = get<InvoiceTitle, [id: string]>('/invoiceHead/invoiceCommonHeadById')
/** Deletes the title, whatever the path says. */
export const unlnvoiceCommonHeadById = get<null, [id: string]>('/invoiceHead/commonHeadById')
