import { post } from '@/server/request'

import type { Invoice } from './invoice'

// The outside service that issues invoices, reached through our server.

type Text = string | null

/** An issued invoice as it is printed. */
export interface IssuedInvoice {
  /** "03" a market, "01" a dealer. */
  drawerType?: Text
  /** "0" blue, "1" red. */
  invoiceType?: Text
  /** The text of its QR code. */
  invoiceQrCode?: Text
  electricInvoiceDetails?: { goodsTotalPrice?: number | null }[] | null
  invoiceUsedCarInfoList?: Record<string, Text>[] | null
  [field: string]: unknown
}
export const getUsedcarissueByInvoiceNo = post<
  { invoiceCode: string; invoiceNo: string; marketId: string; drawerType: Text },
  IssuedInvoice | null
>('/baiwang/getUsedcarissueByInvoiceNo')

/** May new invoices be entered now? Another code than 200 tells why not. */
export const getStopInfo = post<{ marketId: string }>('/baiwang/getStopInfo')

/** By what the service knows an issued invoice. */
export interface IssuedKey {
  invoiceNo: Text
  marketId: string
  /** The id of our record. */
  serialNo: string
  redInvoiceNo: null
  taxNoSourceType: '0'
  taxNo: Text
}
/** Sends it by SMS or by mail; the message tells how that went. */
export const getCreateInfoBySerialNo = post<IssuedKey & { vin: string; phone: Text; email: Text }>(
  '/baiwang/getCreateInfoBySerialNo',
)
/** JSON text with `pdfUrl`. */
export const getQueryQdInvoiceBySerialNo = post<IssuedKey, string | null>('/baiwang/getQueryQdInvoiceBySerialNo')
/** JSON text with `queryData`, the content of a QR code. */
export const getQueryInfoBySerialNo = post<IssuedKey & { vin: string; returnType: 3 }, string | null>(
  '/baiwang/getQueryInfoBySerialNo',
)

/** Who enters a red invoice, and why, by the service's codes. */
export interface Reversal {
  entryIdentity: string
  redInvoiceLabel: string
}
const getUsedcarissue = post<object>('/baiwang/getUsedcarissue')
/** Takes an issued invoice back by a red one. */
export const reverseInvoice = (invoice: Invoice, reversal: Reversal) =>
  getUsedcarissue({
    ...invoice,
    ...reversal,
    invoiceType: '1',
    invoiceId: invoice.id,
    invoiceCode: invoice.invoiceNumber,
    invoiceByType: 1,
  })
