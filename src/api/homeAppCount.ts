import { post } from '@/server/request'

/** One figure under the name that the server gives it; some names hold the radical ⻋ in the place of 车. */
export interface CountRecord {
  countName: string
  countNumber: number | string | null
}
export interface CustomerCount {
  customerType: string
  customerNumber: number | string | null
}
/** The figures of one day, each under a field of its own. */
export type DayRecord = { dayTime: string } & Record<string, number | string | null>

export interface HomeCounts {
  info?: CountRecord[] | null
  monthInfo?: CountRecord[] | null
  dayInfo?: CountRecord[] | null
  dayCustomerInfo?: CustomerCount[] | null
  /** Parking spaces of a merchant and the cars on them. */
  costsInfo?: CountRecord[] | null
}
export interface Survey {
  info?: CountRecord[] | null
  dayInfo?: DayRecord[] | null
}
interface SurveyAsk {
  /** "1" parking spaces, "2" entries and exits, "3" business, "4" inspections. */
  surveyType: number
  /** Null for figures of this moment. */
  startTime: string | null
  endTime: string | null
}

export const selectCountByMany = post<{ marketId: string | null }, HomeCounts | null>('/homeAppCount/selectCountByMany')
export const selectCountByMarket = post<{ marketId: string | null }, HomeCounts | null>(
  '/homeAppCount/selectCountByMarket',
)
export const selectCountByMerchant = post<{ merchantId: string | null }, HomeCounts | null>(
  '/homeAppCount/selectCountByMerchant',
)
export const selectCountByAgency = post<{ agencyId: string | null }, HomeCounts | null>(
  '/homeAppCount/selectCountByAgency',
)
export const selectCountByTest = post<{ marketId: string | null }, HomeCounts | null>('/homeAppCount/selectCountByTest')

export const selectCountByMarketSurvey = post<{ marketId: string | null } & SurveyAsk, Survey | null>(
  '/homeAppCount/selectCountByMarketSurvey',
)
export const selectCountByMerchantSurvey = post<{ merchantId: string | null } & SurveyAsk, Survey | null>(
  '/homeAppCount/selectCountByMerchantSurvey',
)

export interface MenuClicks {
  id: string
  memuNumber: number
}
/** How often the user has opened which menu. */
export const selectMenuByUserId = post<void, { info?: MenuClicks[] | null } | null>('/homeAppCount/selectMenuByUserId')
/** Cars whose insurance ("待续保") or yearly inspection ("待年检") is due. */
export const selectInsInfoByMany = post<void, { insInfo?: { visitName: string; visitNumber: number }[] | null } | null>(
  '/homeAppCount/selectInsInfoByMany',
)

/** Cars that wait: "3" to enter, "4" to leave, "5" to go on shelf, "999" temporary ones. */
export const isUnknownIn = post<
  { state: string; marketId: string | null },
  { isUnknown: number | null; isUnknownArr: string[] | null } | null
>('/car/isUnknownIn')
/** Cars that wait in the outside dealer tool. */
export const getDendingCarCount = post<{ marketId: string | null; merchantId: string | null }, number | null>(
  '/car/getDendingCarCount',
)
