import { invoiceSelectByMany } from '@/api/invoice'
import type { Prepared } from '@/shared/invoice/bodies'
import { allInvoices } from '@/shared/invoice/invoiceMenus'

/** Does the market hold this invoice already? Nothing when that cannot be learned. */
export async function isEntered({ marketId, vin, newMasterIdNum, transactionPrice }: Prepared) {
  const query = { ...allInvoices(), marketId, vin: vin.slice(-6), invoiceStatus: '0', pageNum: 1, pageSize: 20 }
  const found = await invoiceSelectByMany(query)
  if (found?.code !== 200) return
  return !!found.result?.list.some(
    (invoice) =>
      invoice.vin === vin &&
      invoice.newMasterIdNum === newMasterIdNum &&
      Number(invoice.transactionPrice) === Number(transactionPrice),
  )
}
