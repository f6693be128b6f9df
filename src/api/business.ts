import { type PageAsk, type Paged, post } from '@/server/request'

/** The user's role in the business records: 1 looks on, 2 gives points to merchants, or none. */
export const getBusManagePeopleByMany = post<object, number | null>('/business/getBusManagePeopleByMany')

export interface PeriodQuery {
  startTime: string | null
  endTime: string | null
}
export interface PointsQuery extends PeriodQuery {
  marketId: string | null
  merchantId: string | null
  marketName: string | null
  /** Who gave the points, or, of staff, who got them. */
  userId: string | null
}

/** Points that were given for one item. */
export interface Points {
  id: string
  categoryName: string
  subclassName: string
  plusMinusPoints: number
  createBy: string | null
  /** Joined by commas. */
  imgUrl: string | null
  remarks: string | null
}
export interface MerchantPoints extends Points {
  marketName: string | null
  merchantName: string | null
  createTime: string | null
}
export interface StaffPoints extends Points {
  /** Who got them, by name. */
  assessBy: string | null
  assessTime: string | null
  /** Of one record alone: all that he got in the period. */
  accumScore?: number | null
}

export interface PointsItem {
  categoryId: string
  categoryName: string
  subclassId: string
  subclassName: string
  plusMinusPoints: number | null
}
export interface PointsCategory {
  categoryName: string
  subConfigArr: PointsItem[] | null
}

export interface Manager {
  nameInfo: { headUrl: string | null; realName: string | null; username: string | null } | null
  subNum: number | null
}
export const getBusManagePeopleByUserId = post<PeriodQuery & { userId: string | null }, Manager | null>(
  '/business/getBusManagePeopleByUserId',
)

export interface Colleague {
  userId: string
  /** His own name. */
  createBy: string
}
/** Staff under the user, or, without one, of the market. */
export const getBusManageBySubUser = post<{ marketId: string | null; userId?: string | null }, Colleague[] | null>(
  '/business/getBusManageBySubUser',
)

export interface NewPoints {
  marketId: string | null
  merchantId: string | null
  categoryId: string
  subclassId: string
  plusMinusPoints: number | string | null
  imgUrl: string | null
  remarks: string | null
}
type Rated = { marketId: string | null; merchantId: string | null }
export const getBusManagementConfigByMany = post<Rated, PointsCategory[] | null>(
  '/business/getBusManagementConfigByMany',
)
export const upBusManaSubConfig = post<NewPoints, null>('/business/upBusManaSubConfig')
export const getBusManageResByMany = post<PointsQuery & PageAsk, Paged<MerchantPoints> | null>(
  '/business/getBusManageResByMany',
)
export const getBusManageById = post<{ id: string }, MerchantPoints | null>('/business/getBusManageById')
/** Deletes the record. */
export const getUnBusManageById = post<{ id: string }, null>('/business/getUnBusManageById')

export const getBuOfficeConfigByMany = post<Rated & { assessBy: string | null }, PointsCategory[] | null>(
  '/business/getBuOfficeConfigByMany',
)
export const upBusOffice = post<NewPoints & { assessBy: string }, null>('/business/upBusOffice')
export const getBusOfficeByMany = post<PointsQuery & PageAsk, Paged<StaffPoints> | null>('/business/getBusOfficeByMany')
export const getBusOfficeById = post<{ id: string } & Partial<PeriodQuery>, StaffPoints | null>(
  '/business/getBusOfficeById',
)
/** Deletes the record. */
export const getUnBusOfficeById = post<{ id: string }, null>('/business/getUnBusOfficeById')
