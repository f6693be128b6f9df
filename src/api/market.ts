import { get, post } from '@/server/request'
import type { MarketService } from '@/store/service'

export type { MarketService }

export interface Market {
  marketId: string
  marketName: string
}
/** The markets under one initial letter, in the server's order. */
export interface MarketGroup {
  marketNamePinYinAbbr: string
  dataArray: Market[]
}
/** The cities with a market, under one initial letter. */
export interface CityGroup {
  cityAbbreviation: string
  dataArray: { city: string }[]
}

export const marketLetterPage = post<{ marketName: string }, MarketGroup[]>('/market/selectmarketByMarketName')
export const selectMarketByCity = post<{ city: string }, CityGroup[]>('/market/selectMarketByCity')
/** What a market has switched on. Pages ask `marketRules`, which remembers it. */
export const serviceDetailed = get<MarketService, [marketId: string]>('/market/serviceDetailed')
/** The rules of its stock: which steps it approves, and what they ask for. */
export const inOutDetailed = get<MarketService, [marketId: string]>('/market/inOutDetailed')
/** The kinds of inspection that a market offers from one company. */
export const getTestTypeInfo = get<string[], [marketId: string, company: string]>('/market/getTestTypeInfo')
const testType = get<string[] | null, [marketId: string, company: '1']>('/market/getTestType')
/** The same of the market's own inspectors. */
export const getTestType = (marketId: string) => testType(marketId, '1')
/** The user's own market. */
export const marketSelectMarket = get<Market | null, []>('/market/getMarket')

/** How a lender works in a market. */
export interface FundingChannel {
  fundingChannels: string
  /** "0": cars are valued before they are pledged. "1": the lender does it himself. */
  assessType: string | null
  /** Who values them: "0" or "1", any other text both. */
  assessSquare: string | null
}
export const getFundingChannelsByMarketId = post<{ marketId: string }, FundingChannel[] | null>(
  '/market/getFundingChannelsByMarketId',
)
