import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** Somebody who wants to buy a car, or to sell one. */
export interface Clue {
  /** For the read mark alone; everything else goes by `carsId`. */
  id: string
  carsId: string
  /** "1" buys, "0" sells. */
  sellOrBuy: string
  marketId?: Text
  linkman?: Text
  linkmanPhone?: Text
  wechatId?: Text
  /** Brand, series and perhaps model in one text. */
  carTitle?: Text
  vehicle?: Text
  city?: Text
  carYear?: string | number | null
  mileage?: string | number | null
  carPrice?: string | number | null
  licensedAt?: Text
  beizhu?: Text
  /** In words, as is `pushType`. */
  isOwnCar?: Text
  carId?: Text
  pushType?: Text
  /** "1" once somebody has looked at it. */
  isRead?: Text
  sourcePlatform?: Text
  createTime?: Text
  /** The outside dealer tool has it too. */
  fengcheClueId?: Text
  remark?: Text
  demand?: Text
  fromAndCreateTime?: Text
}

export interface ClueQuery {
  /** Left out by who knows no markets. */
  marketId?: Text
  marketName?: Text
  sellOrBuy: string
  pushType: Text
  city: Text
  /** The name of a series. */
  carTitle: Text
  dataSources: Text
  startTime: Text
  endTime: Text
}
const clues = post<Omit<ClueQuery, 'marketName'> & PageAsk, Paged<Clue> | null>('/cars/selectByMany')
export const getWisdom = ({ marketName: _, startTime, endTime, ...query }: ClueQuery & PageAsk) =>
  clues({ ...query, startTime: startTime || null, endTime: endTime || null })

export interface CluePush {
  createTime: string
  merchantStaffName?: Text
  merchantName?: Text
  marketName?: Text
}
const pushes = post<{ carsId: string }, CluePush[] | null>('/cars/selectByCarsId')
export const getWisdomPushInfo = (carsId: string) => pushes({ carsId })

export interface NewClue {
  linkman: Text
  linkmanPhone: Text
  city: Text
  carTitle?: Text
  carYear: Text
  mileage: Text
  beizhu?: Text
  carPrice: Text
  licensedAt?: Text
  brandId: string | number | null
  brand: Text
  cartype: Text
  cartypeId: string | number | null
  vehicle: Text
  vehicleId: string | number | null
  sellOrBuy: string
  wechatId: Text
  marketId?: Text
}
const add = post<object, null>('/cars/addOrUpdateCar')
const numberIn = (text: Text) => {
  const number = parseFloat(text ?? '')
  return Number.isNaN(number) ? null : number
}
export const addOrUpdateCar = ({ carYear, mileage, carPrice, ...clue }: NewClue) =>
  add({ ...clue, carYear: numberIn(carYear), mileage: numberIn(mileage), carPrice: numberIn(carPrice) })

/** A market or a dealer to whom clues can be pushed. What else it holds goes back as it came. */
export interface ClueNode {
  id: string
  name?: Text
  value?: Text
  /** The market of a dealer; "0" for a market. */
  pid?: Text
  [field: string]: unknown
}
export const getMarketOrMerchant = post<object, ClueNode[] | null>('/market/selectMarMerByTree')
export const selectMarMerByTreeByMarketId = post<{ carsId: string; marketId: Text }, ClueNode[] | null>(
  '/market/selectMarMerByTreeByMarketId',
)
export const getMarketArr = get<ClueNode[] | null, []>('/market/getMarketArr')
export const pushClue = post<{ marketId: Text; marMerTrees: (ClueNode & { carsIds: string })[] }, null>(
  '/carMarketClue/pushClue',
)
export const pushClueByAuto = post<Pick<Clue, 'marketId' | 'carsId' | 'vehicle'>, null>('/carMarketClue/pushClueByAuto')
/** Marks a clue as read. */
export const signRead = get<null, [id: string]>('/carMarketClue/signRead')
