import { post } from '@/server/request'

/** A part of the market's ground that a merchant rents. */
export interface ContractArea {
  bindAreaId: string
  areaName: string
  /** Cars that stand there, and how many may. */
  carNumber?: number | null
  rentalsNumber?: number | null
}
export const getAreaByMerchantId = post<{ marketId: string; merchantId: string }, ContractArea[] | null>(
  '/parkingArea/getAreaByMerchantId',
)

/** The areas of a market, or those that one merchant rents there. */
export const selectMarketOrMerchantArea = post<
  { marketId: string; merchantId: string | null },
  { areaId: string; areaName: string }[] | null
>('/parkingArea/selectMarketOrMerchantArea')
