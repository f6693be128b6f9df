import { type PageAsk, type Paged, post } from '@/server/request'

/** A part of the market's ground that a merchant rents. */
export interface ContractArea {
  bindAreaId: string
  areaName: string
  /** Cars that stand there, and how many may. */
  carNumber?: number | null
  rentalsNumber?: number | null
}
export const getAreaByMerchantId = post<{ marketId: string; merchantId: string }, ContractArea[] | null>(
  '/parkingArea/getAreaByMerchantId',
)

/** The areas of a market, or those that one merchant rents there. */
export const selectMarketOrMerchantArea = post<
  { marketId: string; merchantId: string | null },
  { areaId: string; areaName: string }[] | null
>('/parkingArea/selectMarketOrMerchantArea')

type Text = string | null
export interface GateQuery {
  marketId: Text
  startTime: Text
  endTime: Text
  plateNumber: Text
  rfid: Text
  carState: Text
  inOutName: Text
  isAuto: Text
  status: Text
}
const passages = post<GateQuery & PageAsk & { isCarFee: null }, Paged<Record<string, unknown>> | null>(
  '/gateManage/gateInOutList',
)
/** Who has passed the gates. */
export const gateInOutList = (query: GateQuery & PageAsk) => passages({ ...query, isCarFee: null })
const gateNames = post<{ marketId: string }, unknown[]>('/gateManage/gateInOutName')
export const gateInOutName = (marketId: string) => gateNames({ marketId })
