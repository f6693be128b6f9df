import { type PageAsk, post } from '@/server/request'

import type { Answer, Page, StatQuery } from './infoMarket'

/** The use of micro shops on a day. */
export interface DayQuery extends StatQuery {
  /** Visit "0", call "1", consultation "2", share "3", follow "4"; absent for totals. */
  operationType?: string | null
  /** The channel; null for all. */
  operationSource?: string | null
}

const figures = (name: string) => post<DayQuery, Answer>(`/infoMarketing/${name}`)
const pages = (name: string) => post<DayQuery & PageAsk, Page>(`/infoMarketing/${name}`)

export const isWechatByMany = figures('isWechatByMany')
export const wechatManyByInfo = pages('wechatManyByInfo')
export const isWechatCarByMany = figures('isWechatCarByMany')
export const selectWechatCarByMany = pages('selectWechatCarByMany')

// The shops of dealers.
const summary = post<DayQuery & { wechatType: string }, Answer>('/infoMarketing/summaryMerchant')
export const summaryMerchant = (query: DayQuery) => summary({ ...query, wechatType: '2' })
/** Shares by dealers, shares by others, and all else. */
export const shareByMerchant = figures('shareByMerchant')
export const selectShareByMerchant = pages('selectShareByMerchant')
export const shareByUnMerchant = figures('shareByUnMerchant')
export const selectShareByUnMerchant = pages('selectShareByUnMerchant')
export const infoByMany = figures('infoByMany')
export const selectOtherByMany = pages('selectOtherByMany')
