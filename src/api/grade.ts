import { get, type PageAsk, type Paged, post } from '@/server/request'

import type { AssessmentConfig } from './sysUser'

type Text = string | null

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

/** A merchant as who rates sees him. */
export interface RatedMerchant extends AssessmentConfig {
  merchantId: string
  merchantName: string
  marketId: string
  marketName?: Text
  logoImgUrl?: Text
  gradeName?: Text
  ratingPoints?: number | null
  /** What he may still spend. */
  availableIntegral?: number | null
  /** The codes of the cycles in which he is rated. */
  ratingCycle?: Text
}
export interface RatedQuery {
  marketId: Text
  merchantId: Text
  /** Who answers for the merchant. */
  respoName: Text
  ratingStatus: Text
  merchantNamePinYinAbbr: Text
  merchantName: Text
}
export const merchantPage = post<RatedQuery & PageAsk, Paged<RatedMerchant> | null>('/app/grade/merchantPage')

/** What marks are given for. */
export interface GradeSubclass {
  id: string
  subclassName: string
  /** Above 0 they are added, else taken away. */
  plusMinusPoints: number
  /** "1": whoever rates may change their size. */
  isManualFilling?: Text
  categoryId: string | number
  categoryName: string
  ratingCycle?: Text
  joinTheRanking?: Text
  isAutomatic?: Text
}
export interface GradeCategory {
  categoryName: string
  assessmentId: string
  gradeRatingClass: GradeSubclass[]
}
export const selectSubclassNew = post<
  { marketId: string; merchantId: string; ratingCycle: string; ratingNo: string },
  GradeCategory[] | null
>('/app/grade/selectSubclass')

/** What who rates fills in. */
export interface MarkEntry {
  gradeTime: string
  /** Addresses joined by commas. */
  urlImage: string
  violationDescription: string
  plusMinusPoints: number
}
export interface GradeMark extends MarkEntry {
  id: string
  subclassId: string
  categoryName: string
  subclassName: string
  username?: Text
}
type NewMark = MarkEntry &
  Pick<
    GradeSubclass,
    'categoryId' | 'categoryName' | 'subclassName' | 'ratingCycle' | 'joinTheRanking' | 'isAutomatic'
  > & {
    marketId: string
    merchantId: string
    gradeId: string
    subclassId: string
  }
export const insertGradeRatingResultFlaw = post<NewMark, GradeMark>('/app/grade/insertGradeRatingResultFlaw')
/** Takes a mark back. */
export const unResultFlawById = get<null, [id: string]>('/grade/unResultFlawById')
export const updateResultByMany = post<
  MarkEntry & Pick<GradeMark, 'id' | 'categoryName' | 'subclassName'> & { marketId: string; merchantId: string },
  null
>('/app/grade/updateResultByMany')

interface Span {
  startTime: string | null
  endTime: string | null
  merchantId: string
}
export const getResultFlawMany = post<Span & { categoryId: string | number | null } & PageAsk, Paged<GradeMark> | null>(
  '/app/grade/getResultFlawMany',
)

/** The points of a merchant in one category. */
export interface GradeSum {
  categoryId?: string | number
  categoryName: string
  monthPoints: number
  quarterPoints: number
  yearPoints: number
}
interface Sums {
  merchantGradeInfo: GradeSum[] | null
}
type Rated = { merchantId: string; marketId: string }
export const selectMerchantGradeInfo = post<Rated, Sums>('/app/grade/selectMerchantGradeInfo')
/** A merchant's own. */
export const selectMerchantGradeInfoByMerchantId = post<Rated, Sums>('/app/grade/selectMerchantGradeInfoByMerchantId')

/** Points that a merchant has spent. */
export interface PointsOrder {
  id: string
  exchangeTime: string
  shopContent?: Text
  usePoints?: number | null
  buyAmount?: number | null
  orderNo?: Text
}
export const selectShopOrderByMerchantId = post<Span & PageAsk, Paged<PointsOrder> | null>(
  '/shop/selectShopOrderByMerchantId',
)
