import dayjs from 'dayjs'

import { daysAgo, hexId, newId } from '../make'
import { type Car, cars } from '../records/cars'
import { merchants } from '../records/merchants'
import {
  type Ask,
  found,
  type Handler,
  holds,
  listed,
  type Narrow,
  page,
  paged,
  refuse,
  remove,
  reply,
  serve,
  step,
  told,
} from '../serve'
import { table } from '../tables'

// Cars whose papers run out within two months.
const due =
  (field: 'forceInsuranceDate' | 'validateDate'): Handler =>
  (ask) => {
    const limit = dayjs().add(2, 'month').format('YYYY-MM')
    const filters: Narrow<Car> = {
      same: ['marketId', 'relationId', 'state'],
      ending: ['vin', 'rFid'],
      containing: ['currentPlateNumber'],
      also: (car) => car.state !== '2' && car[field] <= limit,
    }
    return paged(cars, filters)(ask)
  }

const differs = ({ body }: Ask) =>
  cars.rows.some(({ fengcheCarId }) => fengcheCarId && fengcheCarId === body.fengcheCarId)
serve('/car', {
  'POST renewalByMany': due('forceInsuranceDate'),
  'POST yearlyInspectionByMany': due('validateDate'),
  'POST getFengCheUpdate': (ask) => (differs(ask) ? told('车辆信息与大风车不一致，是否同步？', '1') : '0'),
  'POST updateFengChe': reply(),
})

interface StandardPhoto {
  id: string
  carId: string
  imagePositionName: string
  imgUrl: string
}
const photos = table<StandardPhoto>('id', () => [])
serve('/carImg', {
  'POST getCsCarImgByCarId': listed(photos, { same: ['carId'] }),
  'POST getCsCarImgByMany': ({ body }) => {
    for (const photo of body.photoArr) photos.add({ ...photo, id: photo.id || newId(), carId: body.carId })
    return told('采集成功')
  },
  'POST getUnCsCarImgById': remove(photos),
})

/** Orders of the dealer platform; `bank` tells the ledger. */
interface DealerOrder {
  id: string
  carId: string
  joinId: string
  marketId: string
  merchantId: string
  orderType: '0' | '1'
  bank: boolean
  [field: string]: unknown
}
function ordersOf(car: Car, index: number): DealerOrder[] {
  const bank = index % 2 === 0
  const shared = {
    carId: car.id,
    joinId: 'join-1',
    marketId: car.marketId,
    merchantId: car.merchantId,
    vin: car.vin,
    seriesName: car.seriesName,
    styleName: car.styleName,
    companyName: '钱江二手车经销有限公司',
    orderTime: car.createdAt,
    bodyType: '0',
    bank,
  }
  const price = Math.round(car.onlinePriceCents * 9300)
  const purchase: DealerOrder = {
    ...shared,
    id: hexId('purchase', car.id),
    orderType: '0',
    buyPrice: price,
    alreadyPaid: price,
    ownerName: '陈立群',
    sellerType: '0',
    sellerName: '陈立群',
    buyDate: car.createdAt,
    ...(bank ? { buyOrderStatus: '2' } : { carStatus: '2' }),
  }
  if (index % 3) return [purchase]
  const sale: DealerOrder = {
    ...shared,
    id: hexId('sale', car.id),
    orderType: '1',
    fixedPrice: 5000,
    finalPrice: price + 6000,
    receivedPayment: 5000,
    customerName: '方雅琴',
    saleName: '李娜',
    payFullDate: daysAgo(1),
    depositAmount: 5000,
    transactionPrice: price + 6000,
    buyType: '0',
    buyName: '方雅琴',
    ...(bank ? { saleOrderStatus: '1' } : { sellCarStatus: '1' }),
  }
  return [purchase, sale]
}
const dealerOrders = table<DealerOrder>('id', () =>
  cars.rows
    .filter(({ merchantId, state }) => merchantId === merchants.rows[0]?.merchantId && state === '1')
    .slice(0, 12)
    .flatMap(ordersOf),
)
const orders = (bank: boolean) =>
  paged(dealerOrders, {
    same: ['carId', 'marketId', 'merchantId', 'orderType'],
    also: (order) => order.bank === bank,
  })
serve('/companyCar', { 'POST getCompanyCarByMany': orders(true), 'POST getCompanyCarPendByMany': orders(false) })

serve('/pledge', {
  'POST getCarById': step(
    cars,
    { pledgeState: ['1', '0'] },
    { by: 'carId', who: holds('pledgeOrder:release'), message: '解押成功' },
  ),
})
serve('/finance', {
  'POST applyOut': (ask) => {
    const car = found(cars, ask, 'carId')
    if (car.financeCar !== '1') refuse('该车不是金融车')
    return told('申请成功')
  },
})

// Where else a car is offered.
serve('/xianyu', {
  'POST addXianYuCar': ({ body }) => {
    for (const id of body.ids) Object.assign(cars.find(id) ?? refuse('车辆不存在'), { xianYuId: newId() })
    return told('上架成功')
  },
  'POST downShelfXianYu': ({ body }) => {
    const car = cars.rows.find(({ xianYuId }) => xianYuId && xianYuId === body.id) ?? refuse('车辆不存在')
    car.xianYuId = null
    return told('下架成功')
  },
})
serve('/autohome', {
  'GET getSetCarShelf/:id': (ask) => void found(cars, ask),
  'GET getSetsaled/:id': (ask) => void found(cars, ask),
})

serve('/merchant', {
  'POST getFengCheMerchant': ({ user, body }) =>
    user.role === 'merchan' && user.merchantId === body.merchantId ? told('绑定成功') : refuse('仅车商负责人可绑定'),
})

serve('/gateManage', {
  'POST notAccessed': () => visits().length,
  'POST selectAbnormalByMany': ({ body }) => page(visits(), body),
  'POST selectAbnormalWeekByMany': () => visits(),
  'POST visitAbnormal': reply(),
})
/** Cars that drove out without leave. */
const visits = () =>
  cars.rows
    .filter(({ marketId, state, inOutState }) => marketId === '671' && state === '1' && inOutState === '1')
    .slice(0, 2)
    .map(({ id, currentPlateNumber, inOutTime, merchantName }) => ({
      id,
      plateNumber: currentPlateNumber,
      outTime: inOutTime,
      merchantName,
      abnormalName: '未审批出场',
    }))
