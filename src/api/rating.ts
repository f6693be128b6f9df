import { get, type PageAsk, type Paged, post } from '@/server/request'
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
  merchantNamePinYinAbbr?: string | null
}
const merchantPage = post<RatingFilter, unknown>('/app/rating/merchantPage')
export const ratingMerchantPage = (filter: RatingFilter) => {
  const { pageNum, pageSize, marketId, merchantId, respoName, ratingStatus, merchantNamePinYinAbbr } = filter
  return merchantPage({ pageNum, pageSize, marketId, merchantId, respoName, ratingStatus, merchantNamePinYinAbbr })
}

/** One line of a report: what it is for, and the marks given for it. */
export interface RatingRow {
  subclassId: number
  subclassName: string
  plusMinusPoints: number
  categoryId: number
  /** "0": switched off with its category. */
  usageState: string
  /** "1" when there are marks. */
  isNotMark: string
  /** The latest first. */
  dataFlawArray: RatingMark[]
  marketName?: string | null
  sortByCategory?: unknown
  assessmentCycle?: string
  assessmentTimes?: string
  ratingNo?: string
}
export interface RatingMark {
  userName: string
  userId?: string
  imgList: string[]
  urlImage: string
  violationDescription: string
  dateCreated: string
  plusMinusPoints: number
  subclassName: string
}
export interface RatingCategory {
  categoryId: number
  categoryName: string
  dataArray: RatingRow[]
}
const subclass = post<{ marketId: string; merchantId: string; ratingNo: string }, RatingCategory[] | null>(
  '/app/rating/selectSubclass',
)
export const selectSubclass = (marketId: string, merchantId: string, ratingNo: string) =>
  subclass({ marketId, merchantId, ratingNo })
export const selectModify = post<{ reportNo: string; ratingNo: string }, RatingCategory[] | null>(
  '/app/rating/selectModify',
)

export interface AssessmentChoice {
  /** "1" month, "2" quarter, "3" year. */
  assessmentCycle: string
  assessmentTimes: string
  ratingNo: string
}
/** The cycles in which a market files reports. */
export const rankPk = get<AssessmentChoice[] | null, [marketId: string]>('/app/rating/rankPk')
interface ReportAsk {
  marketId: string
  merchantId: string
  assessmentCycle: string
  assessmentTimes: string
}
const filedReports = post<ReportAsk & PageAsk, Paged<{ ratingNo: string; reportNo: string }> | null>(
  '/app/rating/selectByMany',
)
export const selectByMany = (asked: ReportAsk) => filedReports({ ...asked, pageNum: 1, pageSize: 1_000_000 })

export interface RatingReport extends AssessmentChoice {
  marketId: string
  merchantId: string
  dataArray: object[]
}
const rater = () => ({ userName: me.username ?? '', userId: me.userId ?? '' })
const save = post<object, null>('/app/rating/saveResult')
const update = post<object, null>('/app/rating/updateResultByMany')
export const saveResult = (report: RatingReport & { isResult: object[] }) => save({ ...report, ...rater() })
export const updateNewResult = (report: RatingReport & { reportNo: string }) => update({ ...report, ...rater() })

const reports = post<{ merchantId: string; pageNum: 1; pageSize: 20 }, unknown>('/app/rating/selectByManyNew')
export const selectByManyNew = (merchantId: string) => reports({ merchantId, pageNum: 1, pageSize: 20 })
const details = post<{ merchantId: string }, unknown>('/app/rating/appCarDetails')
export const appCarDetails = (merchantId: string) => details({ merchantId })
const info = post<{ reportNo: string }, unknown>('/app/rating/selectInfoByReportNo')
export const selectRatingInfo = (reportNo: string) => info({ reportNo })
const ofReport = post<PageAsk & { reportNo: string }, unknown>('/app/rating/selectGradeById')
export const selectGradeById = ({ pageNum, pageSize, reportNo }: PageAsk & { reportNo: string }) =>
  ofReport({ pageNum, pageSize, reportNo })
export const dumpIsResult = get<unknown, [id: string]>('/app/rating/dumpIsResult')
