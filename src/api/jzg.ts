import { verifyFunc } from '@/common/checks'
import { post } from '@/server/request'

/** Prices in units of ten thousand yuan. */
export interface PriceBand {
  low: number | string
  mid: number | string
  up: number | string
}
export interface Valuation {
  b2CPrices?: { b?: PriceBand | null; c?: PriceBand | null } | null
  /** Of the new car. */
  ncmsrp?: number | string | null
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

type Text = string | null | undefined
const price = post<object, Valuation | null>('/jzg/getJzgPrice')
/** For loans, which go by price group `c`. */
export const getJzgPrice = ({
  styleId,
  ...car
}: {
  regDate: Text
  mile: number | string | null | undefined
  vin: Text
  marketId: Text
  styleId: Text
}) => price({ zone: '1001', ...car, styleId: verifyFunc(styleId) ? null : styleId })
