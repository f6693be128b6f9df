import type { IssuedKey } from '@/api/baiwang'

/** An issued invoice on its way to the buyer, as the lists hand it over. */
export interface Delivery {
  invoiceId: string
  marketId: string
  /** "1": it may go by text message, or by mail. */
  eInvoiceSms?: string
  eInvoiceMail?: string
  transactionPrice?: string
  vin: string
  invoiceNumber?: string
  newMasterPhone?: string
  invoiceTaxNo?: string
  /** "1": it takes back another one. */
  invoiceType?: string
  redInvoiceNo?: string
  redConfirmSerialNo?: string
}

const given = (text?: string) => (text && text !== 'null' ? text : null)

export const keyOf = (invoice: Delivery): IssuedKey => ({
  invoiceNo: given(invoice.invoiceNumber),
  marketId: invoice.marketId,
  serialNo: invoice.invoiceId,
  redInvoiceNo: null,
  taxNoSourceType: '0',
  taxNo: given(invoice.invoiceTaxNo),
})
/** The service wraps what it gives into a text of its own. */
export function wrapped(result: string | null, field: string) {
  try {
    const value = (JSON.parse(result ?? '') as Record<string, unknown> | null)?.[field]
    return typeof value === 'string' ? value : ''
  } catch {
    return ''
  }
}
