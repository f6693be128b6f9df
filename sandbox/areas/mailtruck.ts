import { cars } from '../records/cars'
import { markets } from '../records/markets'
import { inspectionOrders, KINDS } from '../records/orders'
import { type Ask, narrowed, serve } from '../serve'
import { orderWith } from './testing'
import { filters } from './testing'

serve('/mailtruck', {
  'POST screenResultAppStatistics': (ask: Ask) => {
    const orders = narrowed(inspectionOrders, filters, ask)
    const count = (state: string) => orders.filter(({ orderResultTesting }) => orderResultTesting === state).length
    return { conductTotal: count('0'), stayTotal: count('1'), verifyTotal: count('7') }
  },
  'POST screenApp': () => KINDS,
  'POST anOrderApp': orderWith('1', 'testAssay'),
  'POST certificationResults': ({ body }) => {
    const car = cars.rows.find(({ orderSn }) => orderSn && orderSn === body.orderSn)
    if (!car) return []
    const passed = car.firstTesting === '2'
    return [
      {
        testReportTitle: `${car.marketName}检测报告`,
        testLogo: null,
        noSeriousAccident: passed ? '0' : '1',
        noBurningAccident: '0',
        noBubbleAccident: '0',
        marketAbbreviation: markets.find(car.marketId)?.marketAbbreviation,
        createDate: car.createdAt,
        countTotal: body.orderSn.slice(-3),
        marketId: car.marketId,
        marketName: car.marketName.replace(/市场$/, ''),
      },
    ]
  },
})
