import { post } from '@/server/request'

/** "0" month, "1" quarter, "2" year. */
export type RatingCycle = '0' | '1' | '2'

/** The merchants of a market between two numbers of points. */
export interface GradeBand {
  id: string | null
  gradeName: string
  isGrade: string | null
  minNumber: number | null
  maxNumber: number | null
}
/** The cycles in which a market rates, each with its bands. */
export const merchantEvaluationAndRankingByMarketId = post<
  { marketId: string | null },
  Partial<Record<RatingCycle, GradeBand[]>> | null
>('/app/grade/merchantEvaluationAndRankingByMarketId')

export interface RankingEntry {
  merchantId: string
  merchantName: string
  plusMinusPoints: number | string | null
  rank: number | string
}
interface RankingAsk extends Pick<GradeBand, 'id' | 'isGrade' | 'minNumber' | 'maxNumber'> {
  marketId: string | null
  ratingCycle: RatingCycle
  /** "0" points, "1" transfers, "2" inspections. */
  ranking: string
  startTime: string
  endTime: string
}
export const selectMerchantAssessmentRanking = post<RankingAsk, RankingEntry[] | null>(
  '/app/grade/selectMerchantAssessmentRanking',
)

/** A past cycle by its name, and the place that the merchant held in it. */
export interface PastPlace {
  ratingCycle: string
  merchantRank: number | string
}
export type RankingPast = Partial<Record<'month' | 'quarterList' | 'yearList', PastPlace[] | null>>
export const selectMerchantHistoricalRanking = post<
  { marketId: string | null; merchantId: string | null },
  RankingPast | null
>('/app/grade/selectMerchantHistoricalRanking')

interface PastRankingAsk {
  marketId: string | null
  merchantId: string | null
  ranking: string
  cycleType: string | null
  /** The name of the cycle. */
  ratingCycle: string | null
}
export const selectMerchantHistoricalRankingByRatingCycle = post<PastRankingAsk, RankingEntry[] | null>(
  '/app/grade/selectMerchantHistoricalRankingByRatingCycle',
)
