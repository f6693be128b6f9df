/*
 * Posts a market and an optional time span to the statistics endpoints and types the answers
 * loosely as named lists of rows. `figures` builds nearly all the calls; the paged one is declared
 * directly, because it also needs `PageAsk` and answers with a `Page`.
 */
import { type PageAsk, type Paged, post } from '@/server/request'

/** What figures are asked for: one market, or all by "". Without times those of the moment. */
export interface StatQuery {
  marketId: string
  startTime?: string | null
  endTime?: string | null
}
/**
 * A figure may arrive as text or number, or be absent, so convert it before calculating.
 */
export type Cell = string | number | null | undefined
export type Row = Record<string, Cell>
/** Figures come in lists, each under its name; single records mostly too. */
export type Answer = Record<string, Row[] | Row | null | undefined>
export type Page = Paged<Row>

/**
 * The name becomes the last part of the path: `figures('isInLibrary')` posts to
 * `/infoMarket/isInLibrary`. The type parameter is for calls that need more fields.
 */
const figures = <Query extends StatQuery = StatQuery>(name: string) => post<Query, Answer>(`/infoMarket/${name}`)

export const isFullLibrary = figures('isFullLibrary')
export const isInLibrary = figures('isInLibrary')
export const isInOutLibrary = figures('isInOutLibrary')
export const isInVehicle = figures('isInVehicle')
export const isInMerchant = figures('isInMerchant')
export const isMarketManagement = figures<StatQuery & { yearTime: number }>('isMarketManagement')
export const isMarketTransfer = figures('isMarketTransfer')
export const isValueService = figures('isValueService')
export const isOutVehicle = figures('isOutVehicle')
export const isOutMerchant = figures('isOutMerchant')
export const getOutMerchantByMarketId = post<StatQuery & PageAsk, Page>('/infoMarket/getOutMerchantByMarketId')
export const isTestingMarket = figures('isTestingMarket')
export const isTestingAuth = figures('isTestingAuth')
export const isTestingMerchant = figures('isTestingMerchant')
export const isTestingName = figures('isTestingName')
export const isKuRongMarket = figures('isKuRongMarket')
export const isKuRongMerchant = figures('isKuRongMerchant')
