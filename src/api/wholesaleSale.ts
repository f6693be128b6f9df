import { type PageAsk, post } from '@/server/request'

import type { Answer, Page, StatQuery } from './infoMarket'
import type { DayQuery } from './infoMarketing'

// Figures of the data centre.
export const wholesaleSaleByManyApp = post<StatQuery, Answer>('/wholesaleSale/wholesaleSaleByManyApp')
const byOperate = post<{ marketId: string; merchantId: string | null }, Answer>('/wholesaleSale/wholesaleSaleByOperate')
export const wholesaleSaleByOperate = ({ marketId, merchantId }: { marketId: string; merchantId?: string | null }) =>
  byOperate({ marketId, merchantId: merchantId || null })

/** The use of pages on a day: totals, by role, by page; then of cars. */
export const buriedPointByManyApp = post<DayQuery, Answer>('/wholesaleSale/buriedPointByManyApp')
export const buriedPointByRoleApp = post<DayQuery, Answer>('/wholesaleSale/buriedPointByRoleApp')
export const buriedPointByManyRole = post<DayQuery & PageAsk, Page>('/wholesaleSale/buriedPointByManyRole')
export const buriedPointHeatByMany = post<DayQuery, Answer>('/wholesaleSale/buriedPointHeatByMany')
export const heatByMany = post<DayQuery & PageAsk, Page>('/wholesaleSale/heatByMany')
