import { get, post } from '@/server/request'

import {
  type MaintenanceReport,
  orderCalls,
  orderList,
  type PaymentAnswer,
  type ReportEdition,
  type ReportOrder,
} from './reportOrders'

/** The report for a brand and series; its price depends on them. */
export const getMaintenanceBrandPrice = post<
  { brandName: string | null; seriesName: string | null },
  ReportEdition | null
>('/maintenance/getMaintenanceBrandPrice')
/** Orders a report and begins its payment. */
export const insertMaintenanceOrder = post<object, PaymentAnswer | null>('/maintenance/insertMaintenanceOrder')
export const getOrderById = get<ReportOrder | null, [orderId: string]>('/maintenance/getOrderById')
export const maintenanceByMany = orderList('/maintenance/insuranceByMany')
export const maintenanceOrders = orderCalls('/maintenance')

/** Where the report can be read on the web. */
export const getReportUrl = post<{ orderId: string }, string | null>('/maintenance/getReportUrl')
export const getMaintenanceReport = get<MaintenanceReport | null, [orderId: string]>(
  '/maintenance/getMaintenanceReportPenghai',
)
