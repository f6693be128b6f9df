import { post } from '@/server/request'

/** Prices in units of ten thousand yuan. */
export interface PriceBand {
  low: number | string
  mid: number | string
  up: number | string
}
export interface Valuation {
  b2CPrices?: { b?: PriceBand | null } | null
  [field: string]: unknown
}

interface ValuationAsk {
  /** Date of the first registration. */
  regDate: string
  mile: string | number
  vin: string
  marketId: string
  /** Id of the model style. */
  modelId: string | number
}
export const jzgValuationCard = post<ValuationAsk, Valuation | null>('/jzg/jzgValuationCard')
