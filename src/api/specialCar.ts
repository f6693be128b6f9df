import { type PageAsk, type Paged, post } from '@/server/request'

import type { Car } from './car'

/** The newest cars of the stock. Behind the last page the server gives that page again. */
export const getSpecialMany = post<PageAsk, { list: Car[]; isLastPage: boolean; pageNum: number }>(
  '/specialCar/selectSpecialMany',
)

/** A car at a special price. */
export interface GoodCar {
  id: string
  /** Addresses joined by commas. */
  carImg?: string | null
  carTitle: string
  city?: string | null
  /** In units of ten thousand yuan. */
  carPrice?: number | string | null
}
export interface GoodCarQuery {
  /** "0" new cars, "1" used ones. */
  state: string
  brandName?: string
  audiId?: string
  seriesName?: string
  styleName?: string
  carPrice?: string | null
  /** "1" lowest price first, "2" highest. */
  paixu?: string
  dataSources?: string | number
}
export const getGoodCar = post<GoodCarQuery & PageAsk, Paged<GoodCar>>('/specialCar/selectByMany')

export interface BargainCar extends GoodCar {
  /** 0 new, else used. */
  state: number | string
  carColor?: string | null
  /** Until when it is offered. */
  cheyuanyouxiaoqi?: string | null
  /** 0: its papers are complete. */
  procedures?: number | string | null
  remark?: string | null
  contactPhone?: string | null
  /** 1: it can be reserved. */
  isYd: number | string
  sharePath?: string | null
}
export const getGoodCarInfo = post<{ id: string }, BargainCar>('/specialCar/selectById')
/** Reserves the car. */
export const yuDing = post<{ id: string }, null>('/specialCar/yuding')
