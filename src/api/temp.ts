import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** A car that may enter the market for a while. */
export interface TemporaryCar {
  id: string
  /** "0" of a merchant's stock, "1" from outside. */
  vehicleType: string
  /** "0" waits for the market, "1" approved, "2" rejected. */
  status: string
  /** "0" valid, "1" lapsed. */
  isInvalid: Text
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  respoName: Text
  respoPhone: Text
  vin: Text
  brandName: Text
  seriesName: Text
  styleName: Text
  licensePlate: Text
  isLicensePlate: Text
  rFid: Text
  inSeconds: number
  inReason: Text
  masterName: Text
  remarks: Text
  imgUrl: Text
  signUrl: Text
  createDate: string
  inStartTime: Text
  inEndTime: Text
  /** The newest passage of the market's gates: "1" in, "2" out. */
  inOutSiteState: Text
  inOutSiteTime: Text
  /** The same of the inner area. */
  inOutState: Text
  inOutTime: Text
  letterName?: Text
  letterContent?: Text
}

export interface TemporaryQuery {
  startTime: Text
  endTime: Text
  marketId: Text
  merchantId: Text
  status: Text
  vin: Text
  brandName: Text
  seriesName: Text
  /** "1" stock, "2" outside. */
  kinds: string
  licensePlate: Text
  isInvalid?: string
}
const many = post<TemporaryQuery & PageAsk, Paged<TemporaryCar>>('/temp/tempMany')
/** The days of the query count whole. */
export const selectByMany = ({ startTime, endTime, ...query }: TemporaryQuery & PageAsk) =>
  many({
    ...query,
    startTime: startTime && `${startTime} 00:00:00`,
    endTime: endTime && `${endTime} 23:59:59`,
  })

export const tempInfo = get<TemporaryCar, [id: string]>('/temp/tempInfo')
/** Approves ("1") or rejects ("2"). */
export const isInfo = get<null, [id: string, status: string]>('/temp/isInfo')
/** Deletes the entry. */
export const tempDump = get<null, [id: string]>('/temp/tempDump')
/** The car has left after its time. */
export const tempConfirm = get<null, [id: string]>('/temp/tempConfirm')

export type TagBinding = Pick<
  TemporaryCar,
  'id' | 'marketId' | 'merchantId' | 'vin' | 'rFid' | 'licensePlate' | 'inSeconds'
>
export const rFid = post<TagBinding, null>('/temp/rFid')

type Owner = Record<'marketId' | 'marketName' | 'merchantId' | 'merchantName', Text>
export type OutsideCar = Owner &
  Pick<TemporaryCar, 'licensePlate' | 'inSeconds' | 'inReason' | 'imgUrl' | 'masterName' | 'remarks'>
export const addSocialCar = post<OutsideCar, null>('/temp/addSocialCar')
export type StockCar = Owner &
  Pick<
    TemporaryCar,
    | 'vin'
    | 'rFid'
    | 'brandName'
    | 'seriesName'
    | 'styleName'
    | 'imgUrl'
    | 'signUrl'
    | 'licensePlate'
    | 'isLicensePlate'
    | 'remarks'
  >
export const addCommodityCar = post<StockCar, null>('/temp/addCommodityCar')

export interface PromiseLetter {
  letterName: Text
  letterContent: Text
}
/** What a merchant signs before a car of his stock may enter. */
export const tempHomeInfo = post<{ marketId: Text; merchantId: Text }, PromiseLetter>('/temp/tempHomeInfo')
