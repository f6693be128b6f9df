import { get, type PageAsk, type Paged, post, request } from '@/server/request'

// The outside dealer tool, as our server speaks with it. It comes under several names.

type Text = string | null | undefined

/** Sends a code to the phone of an account there. */
export const bindingSendMsg = get<unknown, [phone: string]>('/souche/bindingSendMsg')
/** Binds the merchant to that account. */
export const getBindingMerchant = post<{ phone: string; code: string; merchantId: string | null }>(
  '/souche/getBindingMerchant',
)
/** Tells in its message whose phone must authorise. */
export const selectBossPhone = get<unknown, [userId: string]>('/souche/selectBossPhone')

/** Starts to send cars there; the ids are joined by commas, a single one has a comma behind it. */
export const selectiveSynchronization = post<{ ids: string; merchantId: string | null }>(
  '/souche/selectiveSynchronization',
)
export interface SyncRun {
  totalNum: number
  /** Those that were there already, that failed, and that were sent. */
  repeatNum: number
  falseNum: number
  trueNum: number
}
export const getSendDaFengCheNum = get<SyncRun | null, [merchantId: string]>('/souche/getSendDaFengCheNum')
/** The merchant has seen how it ended. */
export const verifyResult = get<unknown, [merchantId: string]>('/souche/verifyResult')

/** A car that came from there. */
export interface ToolCar {
  id: string
  /** Its id there. */
  fengcheCarId: string
  /** "0" until somebody has handled it. */
  state: string
  createTime?: Text
  marketId?: Text
  merchantId?: Text
  merchantName?: Text
  carImgUrl?: Text
  brandName?: Text
  seriesName?: Text
  styleName?: Text
  vin?: Text
  licensedAt?: Text
  mileage?: number | string | null
  onlinePriceCents?: number | string | null
  color?: string | number | null
  /** "0" passed, "1" failed. */
  detectionStatus?: Text
  reportPdfUrl?: Text
  /** Both as JSON. */
  carInfo?: Text
  imgInfo?: Text
}
export interface ToolCarQuery {
  marketId?: Text
  marketName?: Text
  merchantId?: Text
  merchantName?: Text
  brandName?: Text
  seriesName?: Text
  state?: Text
  orderNum?: Text
  startTime?: Text
  endTime?: Text
  sort?: Text
}
export const selectFengCheCarByMany = post<ToolCarQuery & PageAsk, Paged<ToolCar> | null>('/car/selectFengCheCarByMany')
export const getFengCheCarInfo = post<{ id: string }, { car: ToolCar; listImg?: { pictureBig?: Text }[] | null }>(
  '/car/getFengCheCarInfo',
)
export const deleteFengCheCar = post<{ id: string; fengcheCarId: string }>('/car/deleteFengCheCar')
/** Applies for its entry into the stock. */
export const upFengCheCar = post<object>('/car/upFengCheCar')
/** Fetches its pictures anew; wants the id that it has there. */
export const updateFengCheImg = ({ fengcheCarId }: Pick<ToolCar, 'fengcheCarId'>) =>
  request(`/souche/updateFengCheImg?carId=${encodeURIComponent(fengcheCarId)}`, null, 'GET')
