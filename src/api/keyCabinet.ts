import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** What became of a key, step by step. */
interface KeyLog {
  operateName: string
  createTime?: Text
  /** "0" the merchant's principal, else an inspector. */
  operateType: string
  createBy?: Text
  retailPrice?: Text | number
  contactNumber?: Text
  stopPositionNumber?: Text
  keyCabinetSn?: Text
  mobile?: Text
}
/** The key of a car that is to be inspected. */
export interface KeyOrder {
  id: string
  marketId: string
  marketName: string
  merchantName: string
  respoPhone?: Text
  orderSnLastId: string
  testingCompany: string
  testAssay: string
  skuNo?: Text
  /** How far the inspection is; "9" to be assigned, "A" assigned, "B" returned. */
  orderResultTesting: string
  /** Where the key is, from "0" to be put in by the merchant to "4" taken home. */
  keyCabinetOrderStatus: string
  urgentYes: Text
  rFid?: Text
  brandName?: Text
  seriesName?: Text
  styleName?: Text
  vin: string
  sharePath?: Text
  carImg?: Text
  retailPrice?: Text | number
  contactNumber?: Text
  registTime?: Text
  stopPositionNumber?: Text
  keyCabinetAddressId?: Text
  keyCabinetAddress?: Text
  keyCabinetDeviceNumber?: Text
  /** The door that holds the key. */
  keyCabinetSn?: Text
  /** "1" open, "0" or nothing closed. */
  keyCabinetStatus?: Text
  /** Here the inspector's name, in calls his id. */
  dispatchOrderUserId?: Text
  createDate: string
  keyCabinetLogArr?: KeyLog[] | null
}
export interface KeyQuery {
  marketName: Text
  marketId: Text
  merchantName?: Text
  merchantId?: Text
  relationId: Text
  keyCabinetOrderStatus: Text
  orderResultTesting: Text
  testAssay: Text
  vin: Text
  startTime: Text
  endTime: Text
  /** 1 under way, 2 finished. */
  keyCabinetType: 1 | 2
  keyCabinetSn: Text
  keyCabinetAddressId: Text
}
export const selectByMany = post<KeyQuery & PageAsk, Paged<KeyOrder> | null>('/keyCabine/selectByMany')
export const selectById = get<KeyOrder, [id: string]>('/keyCabine/selectById')

export interface Deposit {
  id: string
  stopPositionNumber: Text
  marketId: Text
  keyCabinetDeviceNumber: Text
  keyCabinetAddressId: Text
  /** Inspectors leave out what they do not know. */
  retailPrice?: Text
  contactNumber?: Text
  registTime?: Text
}
type Door = Pick<KeyOrder, 'id' | 'keyCabinetSn' | 'marketId' | 'keyCabinetDeviceNumber' | 'keyCabinetAddressId'>
/** Opens a free door to put the key in. */
export const getKeyCabinetById = post<Deposit, null>('/keyCabine/getKeyCabinetById')
const takeOut = post<Door, null>('/keyCabine/getOutKeyCabinetById')
/** Opens the door that holds the key. */
export const getOutKeyCabinetById = (order: Door) => {
  const { id, keyCabinetSn, marketId, keyCabinetDeviceNumber, keyCabinetAddressId } = order
  return takeOut({ id, keyCabinetSn, marketId, keyCabinetDeviceNumber, keyCabinetAddressId })
}
/** A text of JSON that tells whether the door is open. */
export const getKeyCabinetStatusById = post<
  Pick<KeyOrder, 'id' | 'keyCabinetSn' | 'keyCabinetDeviceNumber'>,
  string | null
>('/keyCabine/getKeyCabinetStatusById')

export interface Inspector {
  userId: string
  realName: Text
  mobile: string
  testingCompany: string
  /** Inspections that wait for him. */
  testNum: number
}
export interface InspectorQuery {
  marketId: Text
  merchantId: null
  relationId: null
  mobile: Text
  realName: Text
}
export const getTestUserByMany = post<InspectorQuery & PageAsk, Paged<Inspector>>('/keyCabine/getTestUserByMany')
/** "A" gives the order to an inspector, "B" returns it. */
export const getDispatchOrderUserIdById = post<
  { id: string; dispatchOrderUserId?: string; orderResultTesting: 'A' | 'B' },
  null
>('/keyCabine/getDispatchOrderUserIdById')
export const getUrgentById = post<{ id: string; urgentYes: '0' | '1' }, null>('/keyCabine/getUrgentById')

export interface Cabinet {
  id: string
  keyCabinetAddress: string
  keyCabinetDeviceNumber?: Text
}
const cabinets = post<{ marketId: Text }, Cabinet[] | null>('/keyCabine/getKeyCabinetAddr')
export const getKeyCabinetAddr = (marketId: Text) => cabinets({ marketId })
