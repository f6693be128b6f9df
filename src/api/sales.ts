import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** Work on a customer's car, of which who sent him gets a share; in yuan. */
export interface SalesOrder {
  id: string
  orderNo?: Text
  customerName?: Text
  seriesName?: Text
  styleName?: Text
  licensePlate?: Text
  vin?: Text
  salesTypeName?: Text
  marketName?: Text
  introducerName?: Text
  telephone?: Text
  amountMoney?: number | null
  /** Percent. */
  shareProportion?: number | null
  shareAmount?: number | null
  createDate?: Text
}
export interface SalesQuery {
  startTime: string
  endTime: string
  marketId: Text
  /** The merchant who sent the customer. */
  introducer: Text
  salesTypeId: Text
  vin: string
  licensePlate: string
}
const orders = post<SalesQuery & PageAsk, Paged<SalesOrder> | null>('/sales/salesOrderByMany')
export const salesOrderByMany = (query: SalesQuery & PageAsk) => {
  const { startTime, endTime, licensePlate, marketId, introducer, pageNum, pageSize, salesTypeId, vin } = query
  // Days alone.
  const [from, to] = [startTime, endTime].map((time) => (time ?? '').slice(0, 10)) as [string, string]
  return orders({
    startTime: from,
    endTime: to,
    licensePlate,
    marketId,
    introducer,
    pageNum,
    pageSize,
    salesTypeId,
    vin,
  })
}
export const salesOrderById = get<SalesOrder | null, [id: string]>('/sales/salesOrderById')

const types = post<{ marketId: string }, { id: string; salesTypeName: string }[] | null>('/sales/typeConfigByMany')
export const typeConfigByMany = (marketId: string) => types({ marketId })
