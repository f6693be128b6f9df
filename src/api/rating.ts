import { get, post } from '@/server/request'
import { me } from '@/session/me'

export interface RankedMerchant {
  merchantId: string
  merchantName: string
  logoImgUrl: string | null
  rankNumber: number
  quarterPoints: number
}
export interface Ranking {
  list: RankedMerchant[]
}

type Grade = string | null
const ofMonth = post<{ marketId: string; monthGrade: Grade }, Ranking>('/app/rating/findRankMonth')
const ofQuarter = post<{ marketId: string; quarterGrade: Grade }, Ranking>('/app/rating/findRank')
/** The present month and quarter; of the user's own market when none is given. */
export const findRankMonth = (monthGrade: Grade, marketId?: string | null) =>
  ofMonth({ marketId: marketId || me.marketId || '', monthGrade })
export const findRank = (quarterGrade: Grade, marketId?: string | null) =>
  ofQuarter({ marketId: marketId || me.marketId || '', quarterGrade })
export const rank = get<unknown, []>('/app/rating/rank')
export const getCyclePageByMarketId = post<object, unknown>('/app/rating/getCyclePageByMarketId')

export interface RatingSummary {
  gradeName: string | null
  ratingPoints: number | null
  /** What it may still spend. */
  availableIntegral: number | null
}
/** Of the signed-in merchant. */
export const selectRatingByMerchantId = post<void, RatingSummary | null>('/app/rating/selectByMerchantId')

interface RatingFilter {
  pageNum: number
  pageSize: number
  marketId: string | null
  merchantId: string | null
  respoName: string | null
  ratingStatus: string | null
}
const merchantPage = post<RatingFilter, unknown>('/app/rating/merchantPage')
export const ratingMerchantPage = (filter: RatingFilter) => {
  const { pageNum, pageSize, marketId, merchantId, respoName, ratingStatus } = filter
  return merchantPage({ pageNum, pageSize, marketId, merchantId, respoName, ratingStatus })
}
const subclass = post<{ marketId: string; merchantId: string }, unknown>('/app/rating/selectSubclass')
export const selectSubclass = (marketId: string, merchantId: string) => subclass({ marketId, merchantId })
const filed = post<{ reportNo: string }, unknown>('/app/rating/selectModify')
export const selectModify = (reportNo: string) => filed({ reportNo })

interface RatingReport {
  marketId: string
  merchantId: string
  isResult: unknown
  dataArray: unknown
  assessmentCycle: string
  assessmentTimes: string
}
const withRater = ({ marketId, merchantId, isResult, dataArray, assessmentCycle, assessmentTimes }: RatingReport) => ({
  ...{ marketId, merchantId, isResult, dataArray },
  ...{ userName: me.username ?? '', userId: me.userId ?? '', assessmentCycle, assessmentTimes },
})
const save = post<object, null>('/app/rating/saveResult')
const update = post<object, null>('/app/rating/updateResult')
export const saveResult = (report: RatingReport) => save(withRater(report))
export const updateResult = (report: RatingReport & { reportNo: string }) =>
  update({ reportNo: report.reportNo, ...withRater(report) })

const reports = post<{ merchantId: string; pageNum: 1; pageSize: 20 }, unknown>('/app/rating/selectByManyNew')
export const selectByManyNew = (merchantId: string) => reports({ merchantId, pageNum: 1, pageSize: 20 })
const details = post<{ merchantId: string }, unknown>('/app/rating/appCarDetails')
export const appCarDetails = (merchantId: string) => details({ merchantId })
const info = post<{ reportNo: string }, unknown>('/app/rating/selectInfoByReportNo')
export const selectRatingInfo = (reportNo: string) => info({ reportNo })
