import { get, post } from '@/server/request'
import { me } from '@/session/me'

type Text = string | null

/** A car as the gate sees it. Which fields it has depends on its kind. */
export interface GateCar {
  id: string
  marketId: string
  merchantId: Text
  merchantName: Text
  /** "1" frozen, "2" of the stock, "3" reconditioned, "4" monthly, "5" business, "6" temporary. */
  controlType: string
  freezingType?: Text
  frozenStatus: string
  coverUrl?: Text
  imgUrl?: Text
  brandName?: Text
  seriesName?: Text
  styleName?: Text
  vin?: Text
  rFid?: Text
  currentPlateNumber?: Text
  plateNumber?: Text
  licensePlate?: Text
  inOutState?: Text
  inOutTime?: Text
  inOutAreaState?: Text
  inOutAreaTime?: Text
  inOutSiteState?: Text
  inOutSiteTime?: Text
  effectiveStartTime?: Text
  efectiveEndTime?: Text
}
const byTag = post<{ rFid: string; marketId: Text }, GateCar>('/car/PDAControl')
const byPlate = post<{ currentPlateNumber: string; marketId: Text }, GateCar>('/car/PDAPlateContr')
/** In the given market, else in the user's own. */
export const PDAControl = (rFid: string, marketId?: Text) => byTag({ rFid, marketId: marketId || me.marketId })
export const PDAPlateContr = (currentPlateNumber: string, marketId?: Text) =>
  byPlate({ currentPlateNumber, marketId: marketId || me.marketId })

export interface Gate {
  doorId: string
  inOutName: string
  /** "0" leads in, "1" out. */
  isInOut: string
  camIp?: Text
  hostIp?: Text
  hostPort?: Text
}
/** 0: of the inner area, 1: of the market. */
export const gateName = get<Gate[] | null, [marketId: string, kind: 0 | 1]>('/gateManage/gateName')

export const passageBody = (car: GateCar, gate: Gate, isInOutSign: '0' | '1', state: number) => ({
  id: car.id,
  marketId: car.marketId || '',
  merchantId: car.merchantId || '',
  imgUrl: car.coverUrl || car.imgUrl || '',
  doorId: gate.doorId,
  inOutName: gate.inOutName,
  isInOut: gate.isInOut,
  isInOutSign,
  state,
  controlType: car.controlType,
  currentPlateNumber: car.currentPlateNumber || car.plateNumber || car.licensePlate || '',
  rFid: car.rFid || '',
  camIp: gate.camIp || null,
  hostIp: gate.hostIp || null,
  hostPort: gate.hostPort || null,
})
type Body = ReturnType<typeof passageBody>
export const isPDAInOut = post<Body, null>('/car/isPDAInOut')
export const isPDAByLicensePlate = post<Body, null>('/car/isPDAByLicensePlate')
/** Without a gate; both record the passage. */
export const PDAInOut = get<null, [id: string, state: number]>('/car/PDAInOut')
export const PDAInOutByLicensePlate = get<null, [id: string, state: number]>('/car/PDAInOutByLicensePlate')
