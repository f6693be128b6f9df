import { invoiceSelectByMany } from '@/api/invoice'
import type { Prepared } from '@/shared/invoice/bodies'
import { allInvoices } from '@/shared/invoice/invoiceMenus'

/** The invoices of this sale that the market holds, whatever became of them. Nothing when that cannot be learned. */
export async function invoicesOf({ marketId, vin, newMasterIdNum, transactionPrice }: Prepared) {
  const found = await invoiceSelectByMany({ ...allInvoices(), marketId, vin: vin.slice(-6), pageNum: 1, pageSize: 20 })
  if (found?.code !== 200) return
  const isOfSale = (invoice: Record<string, unknown>) =>
    invoice.vin === vin &&
    invoice.newMasterIdNum === newMasterIdNum &&
    Number(invoice.transactionPrice) === Number(transactionPrice)
  return (found.result?.list ?? [])
    .filter(isOfSale)
    .map(({ id }) => id)
    .join()
}
