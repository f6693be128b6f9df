import { maintenanceReport } from '../records/reportContents'
import { maintenanceEdition } from '../records/reportOrders'
import { endsWith, orderRoutes, reportOf, reportsBy, sell } from '../reports'
import { refuse, serve } from '../serve'

serve('/maintenance', {
  ...orderRoutes('maintenance'),
  'POST getMaintenanceBrandPrice': ({ body }) => {
    if (!body.brandName) refuse('缺少品牌车系')
    return maintenanceEdition(body.brandName)
  },
  'POST insertMaintenanceOrder': (ask) =>
    sell(ask, 'maintenance', 'queryInsurance', maintenanceEdition(String(ask.body.brandName))),
  'GET getOrderById/:orderId': (ask) => reportOf(ask, 'maintenance'),
  'POST insuranceByMany': (ask) => reportsBy(ask, 'maintenance', endsWith(ask)),
  'POST getReportUrl': (ask) =>
    reportOf(ask, 'maintenance').orderStatus === '2'
      ? '/host/report/maintenance?full=1&from=app'
      : refuse('报告查询中'),
  'GET getMaintenanceReportPenghai/:orderId': (ask) => {
    const { orderStatus, vin } = reportOf(ask, 'maintenance')
    return orderStatus === '2' ? maintenanceReport(vin) : refuse('报告查询中')
  },
})
