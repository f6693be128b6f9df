import { post } from '@/common/request'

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
