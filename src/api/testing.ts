import { post } from '@/common/request'

export interface TestCard {
  id: string
  cardTypeName: string
}
/** The kinds of cards that a market binds to inspected cars. */
export const getTestCardByMarketId = post<{ marketId: string }, TestCard[] | null>('/testing/getTestCardByMarketId')
