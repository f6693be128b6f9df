import { batteryCars, batteryReport } from '../records/reportContents'
import { EDITIONS } from '../records/reportOrders'
import { endsWith, orderRoutes, reportOf, reportsBy, sell } from '../reports'
import { page, refuse, serve } from '../serve'

serve('/batteryOrder', {
  ...orderRoutes('batteryOrder'),
  'POST getBatteryPrice': ({ body }) => page(EDITIONS.batteryOrder, body),
  'GET getBatteryCar/:vin': ({ params }) => batteryCars(params.vin!),
  'POST insertBatteryOrder': (ask) => {
    if (!ask.body.batteryCarId) refuse('请选择车型')
    const { goodsId } = ask.body
    return sell(
      ask,
      'batteryOrder',
      'eleReport',
      EDITIONS.batteryOrder.find((edition) => edition.goodsId === goodsId),
    )
  },
  'GET getBatteryOrderById/:orderId': (ask) => reportOf(ask, 'batteryOrder'),
  'POST selectBatteryOrderByMany': (ask) => reportsBy(ask, 'batteryOrder', endsWith(ask)),
  'GET getBatteryReport/:orderId': (ask) => {
    const { orderStatus, vin } = reportOf(ask, 'batteryOrder')
    return orderStatus === '2' ? batteryReport(vin) : refuse('报告查询中')
  },
})
