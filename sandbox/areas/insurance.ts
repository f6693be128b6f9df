import dayjs from 'dayjs'

import { happening } from '../happenings'
import { TIME } from '../make'
import { deliver, EDITIONS, isOpen, pay, reportOrders, type SoldReport } from '../records/reportOrders'
import { endsWith, orderRoutes, reportOf, reportsBy, sell } from '../reports'
import { page, serve } from '../serve'

serve('/insurance', {
  ...orderRoutes('insurance'),
  'POST insuranceOrderByMany': ({ body }) => page(EDITIONS.insurance, body),
  'POST upInsuranceOrder': (ask) =>
    sell(
      ask,
      'insurance',
      'queryInsurance',
      EDITIONS.insurance.find(({ goodsId }) => goodsId === ask.body.goodsId),
    ),
  'GET insuranceById/:orderId': (ask) => reportOf(ask, 'insurance'),
  'POST insuranceByMany': (ask) => reportsBy(ask, 'insurance', endsWith(ask)),
  'POST getPdfReport': (ask) => {
    const order = reportOf(ask, 'insurance')
    if (!order.reportUrl) return null
    if (order.orderStatus === '1') Object.assign(order, { orderStatus: '2', reportUrl: '/host/report/sample.pdf' })
    return '/host/report/sample.pdf'
  },
})

const text = ({ goodsName, vin, createBy }: SoldReport) => `${goodsName} ${vin} ${createBy}`
happening('reportPaid', {
  title: '微信小程序：支付车况报告',
  among: () => reportOrders.rows.filter(isOpen),
  text,
  act: pay,
})
const running = () => reportOrders.rows.filter(({ orderStatus }) => orderStatus === '1')
happening('reportFound', { title: '报告数据源：报告已出', among: running, text, act: (order) => deliver(order, 'all') })
happening('reportMissing', {
  title: '报告数据源：无此车记录',
  among: running,
  text,
  act: (order) => deliver(order, 'nothing'),
})
happening('reportOrderAged', {
  title: '车况报告订单：过去五分钟',
  among: () => reportOrders.rows.filter(isOpen),
  text,
  act: (order) => (order.createTime = dayjs(order.createTime).subtract(5, 'minute').format(TIME)),
})
