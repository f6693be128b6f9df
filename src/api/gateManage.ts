import { get, type PageAsk, type Paged, post } from '@/server/request'

interface Period {
  assignStartTime: string | null
  assignEndTime: string | null
}
/** A visit at the gates that broke a rule. */
export type AbnormalVisit = Record<string, unknown>

/** How many abnormal visits wait in the user's scope. */
export const notAccessed = post<void, number>('/gateManage/notAccessed')

const abnormal = post<Period & PageAsk, Paged<AbnormalVisit>>('/gateManage/selectAbnormalByMany')
/** The first 200 of the period. */
export const selectAbnormalByMany = ({ assignStartTime, assignEndTime }: Period) =>
  abnormal({ pageNum: 1, pageSize: 200, assignStartTime, assignEndTime })

export const selectAbnormalWeekByMany = post<Period, AbnormalVisit[]>('/gateManage/selectAbnormalWeekByMany')

const visit = post<{ abnormalArr: AbnormalVisit[] }, null>('/gateManage/visitAbnormal')
export const visitAbnormal = (abnormalArr: AbnormalVisit[]) => visit({ abnormalArr })

type Text = string | null

/** A car that the gates let pass freely. */
export interface WhiteCar {
  id?: string
  plateNumber: string
  vehicleOwnerName: string
  tel: string
  marketId: Text
  marketName: Text
  merchantId: Text
  merchantName: Text
  remarks: Text
  /** Its photos. */
  realPath: Text
  createDate?: string
}
export type WhiteQuery = Record<
  | 'marketId'
  | 'marketName'
  | 'merchantId'
  | 'merchantName'
  | 'tel'
  | 'plateNumber'
  | 'startTime'
  | 'endTime'
  | 'vehicleOwnerName',
  Text
>
export const gateWhiteList = post<WhiteQuery & PageAsk, Paged<WhiteCar & { id: string }>>('/gateManage/gateWhiteList')
export const gateWhiteSave = post<WhiteCar, null>('/gateManage/gateWhiteSave')
export const gateWhiteModify = post<WhiteCar, null>('/gateManage/gateWhiteModify')
export const gateWhiteDelete = post<{ id: string }, null>('/gateManage/gateWhiteDelete')

/** A car that the gates stop. Answers hold the codes as texts, requests as numbers. */
export interface BlackCar {
  id: string
  marketId: string
  marketName: string
  /** "0" from outside, "1" of the stock. */
  vehicleType: string
  /** "0": it is known by its tag. */
  isLicensePlate: string
  plateNumber: Text
  rFid: Text
  vin: Text
  remarks: Text
  /** "1" in force, "0" revoked. */
  isValid: string
  createBy: string
  createDate: string
}
export interface BlackQuery {
  marketId: Text
  marketName: Text
  isValid: number | null
  plateNumber: string
  vehicleType: number | null
  rFid: string
}
export const gateBlackMany = post<BlackQuery & PageAsk, Paged<BlackCar>>('/gateManage/gateBlackMany')
export const gateBlackInfo = get<BlackCar, [id: string]>('/gateManage/gateBlackInfo')

export interface BlackEntry {
  marketId: Text
  vehicleType: 0 | 1
  isLicensePlate: 0 | 1
  plateNumber?: string
  rFid?: string
  vin: Text
  remarks: Text
}
const write = post<BlackEntry & { id?: string }, null>('/gateManage/isGateBlack')
export const isGateBlack = (entry: BlackEntry) => write({ plateNumber: '', rFid: '', ...entry })
/** With what the car was known by before. */
export const updateIsGateBlack = (entry: BlackEntry & { id: string; oldPlateNumber?: string; oldRFid?: string }) =>
  write({ plateNumber: '', rFid: '', ...entry })
/** 1 puts it in force again, 0 revokes it. */
export const gateBlackStatus = get<null, [id: string, status: 0 | 1]>('/gateManage/gateBlackStatus')
/** Deletes the entry. */
export const isOffGateBlack = get<null, [id: string]>('/gateManage/isOffGateBlack')

export interface Passage {
  id: string
  marketName: string
  /** "1" into the market, "2" out of it, "3" into the inner area, "4" out of it. */
  carState: string
  /** What let it pass. */
  status: Text
  plateNumber: Text
  rfid: Text
  carImage: string
  inOutTime: string
  /** Who opened the barrier. */
  isAuto: Text
  inOutName: string
}
export type GateQuery = Record<
  'marketId' | 'startTime' | 'endTime' | 'plateNumber' | 'rfid' | 'carState' | 'inOutName' | 'isAuto' | 'status',
  Text
>
const passages = post<GateQuery & PageAsk & { isCarFee: null }, Paged<Passage> | null>('/gateManage/gateInOutList')
/** Who has passed the gates. */
export const gateInOutList = ({ startTime, endTime, pageNum, pageSize, ...query }: GateQuery & PageAsk) => {
  const filters = Object.fromEntries(Object.entries(query).map(([name, value]) => [name, value || '']))
  return passages({ ...(filters as typeof query), startTime, endTime, pageNum, pageSize, isCarFee: null })
}
const gateNames = post<{ marketId: string }, string[] | null>('/gateManage/gateInOutName')
export const gateInOutName = (marketId: string) => gateNames({ marketId })

/** A car that a service provider brings for reconditioning. Answers hold the codes as texts, requests as numbers. */
export interface ServiceCar {
  id: string
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  /** "0": it is known by its tag. */
  isLicensePlate: string
  plateNumber: Text
  rFid: Text
  /** Addresses joined by commas. */
  imgUrl: Text
  passStartTime: Text
  passEndTime: Text
  /** "0" in stock, "1" out of it. */
  isState: string
  inOutState: Text
  inOutTime: Text
  inOutAreaState: Text
  inOutAreaTime: Text
}
export interface ServiceQuery {
  marketId: Text
  merchantId: Text
  plateNumber: Text
  rFid: Text
  isState: number | null
  /** 0 in, 1 out, 2 never seen at a gate. */
  inOutState: number | null
}
const services = post<ServiceQuery & PageAsk, Paged<ServiceCar>>('/gateManage/isCarServiceMany')
export const isCarServiceMany = (query: ServiceQuery & PageAsk) => {
  const { marketId, merchantId, plateNumber, rFid, isState, inOutState, pageNum, pageSize } = query
  return services({ marketId, merchantId, plateNumber, rFid, isState, inOutState, pageNum, pageSize })
}
export interface ServiceEntry {
  /** An entry with its id is a change. */
  id?: string
  marketId: Text
  merchantId: Text
  isLicensePlate: 0 | 1
  plateNumber?: string
  rFid?: string
  oldPlateNumber?: string
  oldRFid?: string
  imgUrl: string
  passStartTime: Text
  passEndTime: Text
}
export const isCarService = post<ServiceEntry, null>('/gateManage/isCarService')
export const isCarServiceInfo = get<ServiceCar, [id: string]>('/gateManage/isCarServiceInfo')
/** Deletes the car. */
export const isOffCarService = get<null, [id: string]>('/gateManage/isOffCarService')
/** 1 books it out of the stock, 0 into it. */
export const isStateCarService = get<null, [id: string, state: 0 | 1]>('/gateManage/isStateCarService')
