import { getCompanyCarPendByMany, type PurchaseOrder, type SaleOrder } from '@/api/companyCar'

interface Dealt {
  marketId?: string | null
  vin?: string | null
}
/** The newest order of a car that fits; null: there is none, undefined: that cannot be learned. */
export async function savedDeal(
  orderType: '0' | '1',
  { marketId, vin }: Dealt,
  fits: (deal: PurchaseOrder & SaleOrder) => boolean,
) {
  const reply = await getCompanyCarPendByMany({
    orderType,
    marketId: marketId ?? null,
    vin: vin?.slice(-6),
    pageNum: 1,
    pageSize: 100,
  })
  if (reply?.code !== 200) return
  return reply.result?.list.find((deal) => deal.vin === vin && fits(deal)) ?? null
}
