import { get, type PageAsk, type Paged, post } from '@/server/request'

import {
  type BatteryCar,
  type BatteryReport,
  type MaintenanceReport,
  orderCalls,
  type PaymentAnswer,
} from './reportOrders'

type Text = string | null

/** What a market sells of a car's past: one kind of record, or a package. */
export interface ConditionGoods {
  goodsId: string
  goodsName?: Text
  goodsAbbreviation?: Text
  goodsIntro?: Text
  goodsImg?: Text
  /** Joined by commas. */
  goodsTag?: Text
  /** In yuan; for maintenance records the part that does not depend on the brand. */
  goodsPrice?: number | string | null
  maintenancePrice?: number | null
  collisionPrice?: number | null
  batteryPrice?: number | null
  marketId?: Text
  goodsSource?: Text
  goodsType?: Text
  /** The parts of a package, as JSON text. */
  subType?: Text
  /** "1": only for users who have proved who they are. */
  isCertification?: Text
  /** Its sample, and how that opens. */
  reportAddress?: Text
  reportFormat?: Text
  [field: string]: unknown
}

/** An order of such goods. */
export interface ConditionOrder extends ConditionGoods {
  orderId: string
  orderStatus?: Text
  /** Of the payment; empty as long as none was begun. */
  serialNumberOther?: Text
  /** A refund names it. */
  serialNumber?: Text
  createTime?: Text
  payInfo?: Text
  transactionType?: Text
  vin?: Text
  licensePlate?: Text
  brandName?: Text
  marketName?: Text
  merchantName?: Text
  refundInstructions?: Text
  orderSource?: Text
}
export interface ConditionOrderQuery {
  allVin: string
  orderStatus: Text
  marketId: Text
  merchantId: Text
  marketName: Text
  orderIdBy: Text
  orderSource: Text
  /** Joined by commas. */
  goodsIds: Text
}

export const selectMarketGoodsInitializeByMany = post<{ marketId: string } & PageAsk, Paged<ConditionGoods> | null>(
  '/goodsInitialize/selectMarketGoodsInitializeByMany',
)
/** All goods of a market at once. */
export const selectMarketGoodsInitialize = post<{ marketId: Text }, ConditionGoods[] | null>(
  '/goodsInitialize/selectMarketGoodsInitialize',
)
/** What the maintenance records of a brand and series cost beside the goods' own price. */
export const getBrandPrice = post<{ brandName: string; seriesName: Text }, { goodsPrice?: number | null } | null>(
  '/goodsInitialize/getMaintenanceBrandPrice',
)
export const getConditionBatteryCar = get<BatteryCar[] | null, [vin: string]>('/goodsInitialize/getBatteryCar')

/** Orders goods and begins their payment. */
export const insertVehicleOrders = post<object, PaymentAnswer | null>('/goodsInitialize/insertVehicleOrders')
export const selectVehicleOrdersByMany = post<ConditionOrderQuery & PageAsk, Paged<ConditionOrder> | null>(
  '/goodsInitialize/selectVehicleOrdersByMany',
)
export const selectVehicleOrdersByOrderId = get<ConditionOrder | null, [orderId: string]>(
  '/goodsInitialize/selectVehicleOrdersByOrderId',
)
export const conditionOrders = orderCalls('/goodsInitialize', 'goToPay')
/** VINs of orders that hold the text. */
export const selectBlurVin = post<{ vin: string; marketId: Text }, string[] | null>('/goodsInitialize/selectBlurVin')

export const getConditionBatteryReport = get<BatteryReport | null, [orderId: string]>(
  '/goodsInitialize/getBatteryReport',
)
export const getConditionMaintenanceReport = get<MaintenanceReport | null, [orderId: string]>(
  '/goodsInitialize/getMaintenanceReportPenghai',
)

/** How far a user has proved who he is: "0" his signature is missing, "1" all is there. */
export interface RealName {
  userId: string
  signingStatus: string
}
export const getAuthInfo = get<RealName | null, [mobile: string]>('/goodsInitialize/getAuthInfo')
/** With type "0" his identity card, which gives the id for the second step; with "1" his signature. */
export const realNameAuthentication = post<{ signingType: '0' | '1' } & Record<string, Text>, Text>(
  '/goodsInitialize/realNameAuthentication',
)
