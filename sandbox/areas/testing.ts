import { happening } from '../happenings'
import { now } from '../make'
import { BLACK_LIST } from '../records/arrivals'
import { logged } from '../records/carLog'
import { cars } from '../records/cars'
import { serviceOf } from '../records/markets'
import { pay } from '../records/members'
import { inspectionGoods, type InspectionOrder, inspectionOrders, INSPECTORS, ordered } from '../records/orders'
import { users } from '../records/users'
import { found, type Handler, holds, type Narrow, one, paged, refuse, serve, told } from '../serve'

const cardTypes = (marketId: string) =>
  serviceOf(marketId).isTestCardOpen === '1'
    ? ['S级认证', 'A级认证', 'B级认证'].map((cardTypeName, index) => ({ id: String(index + 1), cardTypeName }))
    : []

export const filters: Narrow<InspectionOrder> = {
  same: [
    'marketId',
    { relationId: 'merchantId' },
    'testAssay',
    'orderResultTesting',
    'fullName',
    'auditStatus',
    { orderPushType: 'isUploadTestReport' },
  ],
  ending: ['vin'],
  containing: ['currentPlateNumber'],
  span: { createDate: ['startTime', 'endTime'] },
  also: ({ goodsName, orderSn }, { body }) =>
    !body.stitles || [goodsName, orderSn].some((text) => text?.includes(body.stitles)),
}
const order = () => (a: InspectionOrder, b: InspectionOrder) => b.createDate.localeCompare(a.createDate)

serve('/app/testingProcess', { 'POST fullNameApp': () => INSPECTORS.map((fullName) => ({ fullName })) })

// Inspections.

/** The product's price, taken from the balances that it names. */
function paid(memberId: string, goodsId: string) {
  const goods = inspectionGoods.find((one) => one.goodsId === goodsId) ?? refuse('商品不存在')
  pay(memberId, goods.goodsPrice, goods.goodsName, goods.paymentMethod)
  return goods.goodsPrice
}

/** A car waits for its inspection from the moment of the order. */
export const orderWith =
  (testingCompany: string, kind: string): Handler =>
  (ask) => {
    const { user, body } = ask
    const car = found(cars, ask, 'carId')
    const testAssay = body[kind] ?? refuse('请选择检测产品')
    if (['0', '1'].includes(car.firstTesting)) refuse('该车辆已有检测订单')
    if (body.goodsId && users.find(body.createBy)?.merchantId !== car.merchantId) refuse('提交人不属于该车商')
    const consumerPrice = body.goodsId ? paid(car.merchantId, body.goodsId) : null
    const orderSn = `JC${now().replace(/\D/g, '')}`
    ordered(car, { testingCompany, testAssay, orderSn, consumerPrice })
    Object.assign(car, { testingCompany, testAssay, firstTesting: '1', orderSn })
    logged(user, car.id, '检测下单', { remarksInfo: `订单编号：${orderSn}` })
    return told('下单成功')
  }

serve('/testing', {
  'POST getTestCardByMarketId': ({ body }) => cardTypes(body.marketId),
  'POST selectByMany': paged(inspectionOrders, { ...filters, order }),
  'GET selectTestInfoById/:id': one(inspectionOrders),
  'POST testBlacklistByVin': ({ body }) => BLACK_LIST[body.vin] ?? null,
  'POST order268v': orderWith('5', 'testAssay'),
  'POST getPushOrder': orderWith('7', 'testAssay'),
  'POST uploadOrderByMany': (ask) => {
    const { user, body } = ask
    const car = found(cars, ask, 'carId')
    if (!holds('carAdmin:carInfo:uploadReport')(user)) refuse('您没有权限进行此操作')
    if (!/^(https?:\/)?\//i.test(body.pcReportUrl)) refuse('报告地址有误')
    const { testingCompany, testAssay, orderSn, pcReportUrl } = body
    const waits = { orderResultTesting: '7', isUploadTestReport: '1', auditStatus: '0' }
    ordered(car, { testingCompany, testAssay, orderSn: orderSn || null, pcReportUrl, ...waits })
    logged(user, car.id, '上传检测报告')
    return told('上传成功')
  },
  'POST getAddedTensionBy268V': (ask) => {
    const { user, body } = ask
    const car = found(cars, ask, 'carId')
    if (!holds('carAdmin:carInfo:get268VReport')(user)) refuse('您没有权限进行此操作')
    if (!/^\w{6,}$/.test(body.orderSn)) refuse('未查询到该订单的检测报告')
    const chaTestUrl = `https://report.example.com/${body.orderSn}`
    Object.assign(car, { testingCompany: '5', firstTesting: '2', orderSn: body.orderSn, chaTestUrl })
    logged(user, car.id, '拉取268D报告')
    return told('拉取成功')
  },
})

const result = (passed: boolean) => (order: InspectionOrder) => {
  order.orderResultTesting = passed ? '2' : '3'
  const car = cars.find(order.carId)
  if (car) Object.assign(car, { firstTesting: order.orderResultTesting, orderSn: order.orderSn })
}
const inspected = {
  among: () => inspectionOrders.rows.filter(({ orderResultTesting: state }) => state === '0' || state === '1'),
  text: ({ vin, merchantName, goodsName }: InspectionOrder) => `${vin.slice(-6)} ${merchantName} ${goodsName}`,
}
happening('inspectionPassed', { title: '检测公司：检测通过', ...inspected, act: result(true) })
happening('inspectionFailed', { title: '检测公司：检测不通过', ...inspected, act: result(false) })
