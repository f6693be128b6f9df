import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** A car as stock-taking lists show it. */
export interface CountedCar {
  id: string
  /** Addresses joined by commas. */
  coverUrl: Text
  seriesName: Text
  styleName: Text
  vin: string
  rFid: Text
  /** "已冻结" in words. */
  frozenStatus?: Text
  /** When it left for a while, and when it will be back. */
  expectOutDate?: Text
  estimateBackDate?: Text
  /** What was remarked when it was not there. */
  inventoryInfo?: Text
}
interface Home {
  todayInventory: boolean
  lastInventory: Text
}
export const inventoryHome = post<void, Home>('/inventory/inventoryHome')

export interface MerchantHead {
  logoImgUrl?: Text
  merchantName: string
  isNotVip?: Text
  isAuthMerchant?: Text
  isMortgageMerchant?: Text
  /** Cars in stock. */
  libraryNumber: number
}
/** The head of a merchant; nothing is frozen. */
export const frozen = get<MerchantHead, [merchantId: string]>('/inventory/frozen')
interface AreaHead {
  areaName: string
  libraryNumber: number
}
export const getAreaCarCount = post<{ areaId: Text; marketId: Text }, AreaHead>('/inventory/getAreaCarCount')

/** Whose cars are counted: those of a merchant, or those of an area. */
export interface Target {
  relationId: Text
  areaId: Text
  marketId: Text
}
export interface StockQuery extends Target {
  currentPlateNumber: string
  rFid: string
  vin: string
}
const ofMerchant = post<object, Paged<CountedCar>>('/inventory/inventoryMany')
const ofArea = post<object, Paged<CountedCar>>('/inventory/getInventoryCar')
export const stockOf = ({ areaId, ...query }: StockQuery & PageAsk) =>
  areaId ? ofArea({ ...query, areaId }) : ofMerchant(query)

export interface ParkingArea {
  areaId: string
  areaName: string
  areaColour: Text
}
export const areaList = post<{ marketId: Text } & PageAsk, Paged<ParkingArea>>('/parkingArea/areaList')

/** Saves a remark. */
export const getInvInfo = post<{ carId: string; inventoryInfo: string }, null>('/inventory/getInvInfo')

export interface VerifiedCar extends CountedCar {
  merchantName: Text
  firstTesting?: Text
  /** "0" inside the market. */
  inOutState?: Text
  state: string
  /** When it was counted before this time. */
  inventoryDate?: Text
  /** How many cars of the target are counted, and how many there are. */
  inventoryNumber: number
  inventoryCarNumber: number
}
const verifyMerchant = post<object, VerifiedCar | null>('/inventory/inventoryVerify')
const verifyArea = post<object, VerifiedCar | null>('/inventory/areaInventoryVerify')
/** Counts the car with this card. */
export const verify = (rFid: string, { relationId, areaId, marketId }: Target) =>
  areaId ? verifyArea({ rFid, vin: '', areaId, marketId }) : verifyMerchant({ rFid, vin: '', relationId, marketId })

interface Span {
  startTime: Text
  endTime: Text
}
/** How many are counted, and how many there are. */
export const verifyNumber = post<Target & Span, { s1: number; s2: number } | null>('/inventory/verifyNumber')
export const verifyMany = post<Target & Span & { isInventory: '0' | '1' } & PageAsk, Paged<CountedCar>>(
  '/inventory/verifyMany',
)
