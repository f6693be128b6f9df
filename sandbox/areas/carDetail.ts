import { daysAgo } from '../make'
import { cars } from '../records/cars'
import { type Ask, found, refuse, serve, told } from '../serve'

/** A car waits for its inspection from the moment of the order. */
function order(company: string, kind: string) {
  return (ask: Ask) => {
    const car = found(cars, ask, 'carId')
    if (!ask.body[kind]) refuse('请选择检测产品')
    if (['0', '1'].includes(car.firstTesting)) refuse('该车辆已有检测订单')
    Object.assign(car, {
      testingCompany: company,
      testAssay: ask.body[kind],
      firstTesting: '1',
      orderSn: `JC${daysAgo(0).replace(/\D/g, '')}`,
    })
    return told('下单成功')
  }
}

serve('/market', { 'GET getTestType/:marketId/1': () => ['1', '7', '8', '12'] })
serve('/mailtruck', { 'POST anOrderApp': order('1', 'testAssay') })
serve('/chaboshi', { 'POST chaboshinext': order('3', 'skuNo') })
serve('/weizhen', { 'POST placeOrder': order('4', 'type') })
