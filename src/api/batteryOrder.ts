import { get, type Paged, post } from '@/server/request'

import {
  type BatteryCar,
  type BatteryReport,
  orderCalls,
  orderList,
  type PaymentAnswer,
  type ReportEdition,
  type ReportOrder,
} from './reportOrders'

export const getBatteryPrice = post<{ pageSize: number; pageNum: number }, Paged<ReportEdition> | null>(
  '/batteryOrder/getBatteryPrice',
)
/** The electric models that a VIN may stand for. */
export const getBatteryCar = get<BatteryCar[] | null, [vin: string]>('/batteryOrder/getBatteryCar')
/** Orders a report and begins its payment. */
export const insertBatteryOrder = post<object, PaymentAnswer | null>('/batteryOrder/insertBatteryOrder')
export const getBatteryOrderById = get<ReportOrder | null, [orderId: string]>('/batteryOrder/getBatteryOrderById')
export const selectBatteryOrderByMany = orderList('/batteryOrder/selectBatteryOrderByMany')
export const batteryOrders = orderCalls('/batteryOrder')
export const getBatteryReport = get<BatteryReport | null, [orderId: string]>('/batteryOrder/getBatteryReport')
