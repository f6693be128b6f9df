import { batteryOrders, getBatteryOrderById, insertBatteryOrder, selectBatteryOrderByMany } from '@/api/batteryOrder'
import { insuranceById, insuranceByMany, insuranceOrders, upInsuranceOrder } from '@/api/insurance'
import { getOrderById, insertMaintenanceOrder, maintenanceByMany, maintenanceOrders } from '@/api/maintenance'
import type { ReportOrder } from '@/api/reportOrders'
import { refreshAll } from '@/composables/whenShown'
import { goWindow } from '@/frame'
import { openReportByUrl } from '@/shared/documents/openReport'

const REPORTS = '/pages/loosInsurance'
const DETAIL = '/pages/maintenance/maintenanceInfoPage'

/** The reports on a car's past, by their number in routes: each is sold and kept by a server area of its own. */
export const KINDS = [
  {
    type: 0,
    name: '出险订单',
    list: insuranceByMany,
    read: insuranceById,
    create: upInsuranceOrder,
    ...insuranceOrders,
    detail: (id: string) => [`${REPORTS}/insuranceInfo/insuranceInfo`, { id }] as const,
    page: undefined,
  },
  {
    type: 1,
    name: '维保订单',
    list: maintenanceByMany,
    read: getOrderById,
    create: insertMaintenanceOrder,
    ...maintenanceOrders,
    detail: (id: string) => [DETAIL, { id }] as const,
    page: `${REPORTS}/maintenanceReportPage/maintenanceReportPage`,
  },
  {
    type: 2,
    name: '电池报告',
    list: selectBatteryOrderByMany,
    read: getBatteryOrderById,
    create: insertBatteryOrder,
    ...batteryOrders,
    detail: (id: string) => [DETAIL, { id, type: 2 }] as const,
    page: `${REPORTS}/batteryReportPage/batteryReportPage`,
  },
] as const
export type Kind = (typeof KINDS)[number]
export const kindOf = (type: unknown): Kind => KINDS[Number(type)] ?? KINDS[0]

/** Two kinds are drawn by the app; of the claims there is a file or a page of the source. */
export async function openReport({ page }: Kind, { orderId, orderStatus, reportUrl }: ReportOrder) {
  if (page) return goWindow(page, { orderId })
  await openReportByUrl(reportUrl, orderId, true)
  // The file was made just now, and the order has it.
  if (orderStatus === '1') refreshAll()
}
