import { post } from '@/common/request'

export interface TestCard {
  id: string
  cardTypeName: string
}
/** The kinds of cards that a market binds to inspected cars. */
export const getTestCardByMarketId = post<{ marketId: string }, TestCard[] | null>('/testing/getTestCardByMarketId')

export interface BlackListed {
  /** The callers tell by it whether the entry concerns them. */
  vehicleType: string
  /** "0" warns, "1" refuses. */
  limitStatus: string
  abnormalCauses: string
}
/** Gives nothing for a VIN that is not on the market's black list. */
export const testBlacklistByVin = post<{ marketId: string; vin: string }, BlackListed | null>(
  '/testing/testBlacklistByVin',
)
