import { now } from '../make'
import { balanceOf } from '../records/balances'
import { carLog, logged } from '../records/carLog'
import { type Car, cars } from '../records/cars'
import { serviceOf } from '../records/markets'
import { contractAreas, merchants, merchantsOf } from '../records/merchants'
import { askedMove, isParty, moved } from '../records/moves'
import { inspectionGoods, inspectionOrders, ordered } from '../records/orders'
import { users } from '../records/users'
import {
  type Ask,
  change,
  either,
  found,
  type Handler,
  holds,
  marketSide,
  merchantSide,
  note,
  refuse,
  serve,
  told,
} from '../serve'

const movers = either(marketSide, merchantSide)

// The log.

/** What the steps through the stock are called in the log of the car. */
const step =
  (name: string): ((ask: Ask) => void) =>
  ({ user, body, params }) => {
    const { rejectContent: remarksInfo = null, freezingCause: remark = null } = body
    const carId = params.id ?? body.carId ?? body.id
    if (carId) logged(user, carId, name, { remarksInfo, remark })
  }
note('/car', {
  'POST toInApply': step('申请入库'),
  'POST getToInExamine': step('同意入库'),
  'GET toInExamine/:id': step('同意入库'),
  'POST toInEeject': step('驳回入库'),
  'GET toShelfExamine/:id': step('同意上架'),
  'POST toShelfEeject': step('驳回上架'),
  'POST toOutApply': step('申请出库'),
  'GET toOutExamine/:id': step('同意出库'),
  'POST toOutEeject': step('驳回出库'),
  'POST updateCarStateById': step('修改状态'),
  'POST carFrozenStatus': step('冻结车辆'),
  'POST carThawStatus': step('解冻车辆'),
  'POST updateFinanceCar': step('设置金融车'),
  'POST getAgeInfo': step('修改库龄'),
  'POST deleteCar': step('删除车辆'),
  'POST carBack': step('车辆回库'),
  'POST carRecover': step('恢复车辆'),
})
note('/carInfo', { 'POST getCarStateById': step('特殊出库') })
note('/carImg', { 'POST getCsCarImgByMany': step('图片采集') })

/** Cars that were there before anybody kept a log have been entered all the same. */
function logOf(car: Car) {
  const lines = carLog.rows.filter(({ carId }) => carId === car.id)
  const isWhole = lines.some(({ operationTypeName }) => operationTypeName === '录车')
  const entry = { operationBy: car.linkMan, operationTypeName: '录车', operationDate: car.createdAt }
  return isWhole ? lines : [...lines, entry]
}

// Card and plate.

const tail = (tag: string) => tag.slice(-8).toUpperCase()
const bind: Handler = (ask) => {
  const { user, body } = ask
  const car = found(cars, ask)
  if (!movers(user)) refuse('您没有权限进行此操作')
  const { rFid, currentPlateNumber: plate, cardTypeId = car.cardTypeId, cardTypeName = car.cardTypeName } = body
  if (!rFid && !plate) refuse('RFID和车牌号不可均为空')
  const others = cars.rows.filter((other) => other !== car && other.marketId === car.marketId && other.state !== '2')
  if (rFid && others.some((other) => other.rFid && tail(other.rFid) === tail(rFid))) refuse('该RFID已绑定其他车辆')
  if (plate && ![7, 8].includes(plate.length)) refuse('车牌号有误')
  if (plate && others.some((other) => other.currentPlateNumber === plate)) refuse('该车牌号已绑定其他车辆')
  if (rFid) car.rFid = rFid
  if (plate) Object.assign(car, { currentPlateNumber: plate, licenseInfo: 'licensed' })
  Object.assign(car, { cardTypeId, cardTypeName })
  // A car that only waited for its card has come in.
  if (car.state === '3' && car.examineState === '9') Object.assign(car, { state: '0', examineState: 'A' })
  logged(user, car.id, '车辆绑定', { rFid: rFid || null, remarksInfo: plate ? `车牌号：${plate}` : null })
  return told('绑定成功')
}

const changePlate = change(cars, {
  who: movers,
  unless: (car, { body }) => car.vin !== body.vin && '车架号与车辆不符',
  then: (car, { user }, before) =>
    logged(user, car.id, '自助换牌', {
      newLicensePlate: car.currentPlateNumber,
      oldLicensePlate: before.currentPlateNumber,
    }),
  message: '车牌更换成功',
})
serve('/car', { 'POST carBinding': bind, 'POST getCardById': bind, 'POST selfHelpCar': changePlate })

// To another merchant.

function mayMove(ask: Ask, id: string, merchantId: string, areaId?: string | null) {
  const car = found(cars, { ...ask, body: { id } })
  const to = merchants.find(merchantId) ?? refuse('请选择移库至哪个车商')
  if (!movers(ask.user)) refuse('您没有权限进行此操作')
  if (!['0', '1', '4'].includes(car.state)) refuse('当前状态不能进行此操作')
  if (car.frozenStatus === '1') refuse('操作失败，请先解冻车辆')
  if (car.carTransferStatus === '0') refuse('该车辆已有移库申请')
  if (to.marketId !== car.marketId || to.merchantId === car.merchantId) refuse('请重新选择车商')
  const area = contractAreas.find(areaId)
  if (area && area.merchantId !== to.merchantId) refuse('所在区域不属于该车商')
  if (area && area.carNumber >= area.rentalsNumber) refuse('车位已满')
  const own = area && { carTransferAreaId: area.bindAreaId, carTransferAreaName: area.areaName }
  return { car, asked: askedMove(car, to, ask.user.realName, own) }
}
function move({ user }: Ask, car: Car, more: object = {}) {
  const { merchantName } = car
  moved(car, user.realName)
  for (const order of inspectionOrders.rows.filter(({ carId }) => carId === car.id))
    Object.assign(order, { merchantId: car.merchantId, merchantName: car.merchantName })
  logged(user, car.id, '车辆移库', { merchantAbbr: car.merchantName, merchantName, ...more })
}

serve('/carInfo', {
  'POST getCarRelocation': (ask) => {
    const { id, carTransferMerchantId, carTransferAreaId, carTransferRemarks, operationUrl } = ask.body
    const { car, asked } = mayMove(ask, id, carTransferMerchantId, carTransferAreaId)
    const more = { remarksInfo: carTransferRemarks, operationUrl }
    Object.assign(car, asked)
    if (serviceOf(car.marketId).merchantSelfMoveVerify === '1') logged(ask.user, car.id, '申请移库', more)
    else move(ask, car, more)
    return told('操作成功')
  },
  'POST getPassCarRelocation': (ask) => {
    const car = cars.find(ask.body.id)
    if (!car || !isParty(ask.user, car)) refuse('记录不存在')
    const isReceiver = car.carTransferMerchantId === ask.user.merchantId
    if (!isReceiver || !holds('moveListApply:audit')(ask.user)) refuse('您没有权限进行此操作')
    if (car.carTransferStatus !== '0') refuse('当前状态不能进行此操作')
    move(ask, car)
    return told('审核通过')
  },
})
serve('/dailyLog', {
  'POST relocationMany': (ask) => {
    const { carId, toMerchantId, bindAreaId, remarksInfo, operationUrl } = ask.body
    const { car, asked } = mayMove(ask, carId, toMerchantId, bindAreaId)
    move(ask, Object.assign(car, asked), { remarksInfo, operationUrl })
    return told('移库成功')
  },
  'POST dailyLogMany': (ask) => {
    const car = cars.find(ask.body.generalParam)
    return car && isParty(ask.user, car) ? logOf(car) : logOf(found(cars, ask, 'generalParam'))
  },
})

// Inspections.

const round = (amount: number) => Math.round(amount * 100) / 100
/** Takes the price of a product from the member's balance, in the order that the product names. */
function pay(memberId: string, goodsId: string) {
  const { goodsPrice, paymentMethod } = inspectionGoods.find((one) => one.goodsId === goodsId) ?? refuse('商品不存在')
  const balance = balanceOf(memberId)
  const [paid, given] = ['moneyChargeSurplus', 'moneyGiveSurplus'] as const
  const sources = [[paid], [given], [paid, given], [given, paid]][Number(paymentMethod)]!
  if (sources.reduce((sum, source) => sum + balance[source], 0) < goodsPrice) refuse('会员余额不足，请先充值')
  let left = goodsPrice
  for (const source of sources) {
    const part = Math.min(left, balance[source])
    balance[source] = round(balance[source] - part)
    left = round(left - part)
  }
  return goodsPrice
}

/** A car waits for its inspection from the moment of the order. */
const order =
  (testingCompany: string, kind: string): Handler =>
  (ask) => {
    const { user, body } = ask
    const car = found(cars, ask, 'carId')
    const testAssay = body[kind] ?? refuse('请选择检测产品')
    if (['0', '1'].includes(car.firstTesting)) refuse('该车辆已有检测订单')
    if (body.goodsId && users.find(body.createBy)?.merchantId !== car.merchantId) refuse('提交人不属于该车商')
    const consumerPrice = body.goodsId ? pay(car.merchantId, body.goodsId) : null
    const orderSn = `JC${now().replace(/\D/g, '')}`
    ordered(car, { testingCompany, testAssay, orderSn, consumerPrice })
    Object.assign(car, { testingCompany, testAssay, firstTesting: '1', orderSn })
    logged(user, car.id, '检测下单', { remarksInfo: `订单编号：${orderSn}` })
    return told('下单成功')
  }
serve('/mailtruck', { 'POST anOrderApp': order('1', 'testAssay') })
serve('/chaboshi', { 'POST chaboshinext': order('3', 'skuNo') })
serve('/weizhen', { 'POST placeOrder': order('4', 'type') })
serve('/jianchejia', { 'POST createOrder': order('6', 'testingCode') })
serve('/micah', { 'POST createOrder': order('8', 'testingCode') })
serve('/zhonggujian', { 'POST createOrder': order('A', 'testingCode') })
serve('/testing', {
  'POST order268v': order('5', 'testAssay'),
  'POST getPushOrder': order('7', 'testAssay'),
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

serve('/sys/user', {
  'GET getUserByMerchantId/:id': ({ params }) =>
    users.rows
      .filter(({ merchantId }) => merchantId === params.id)
      .map(({ userId, username, realName }) => ({ userId, userName: username, userAliasName: realName })),
})

// The outside car portal.

/** The car as the portal has it, with what lets its pictures in. The first car on shelf has been there before. */
const atPortal: Handler = (ask) => {
  const car = found(cars, ask)
  const wasThere = car === cars.rows.find(({ state }) => state === '1')
  const views = Array.from({ length: wasThere ? 12 : 0 }, (_, view) => `/host/portal/${car.id}-${view + 1}.jpg`)
  return { autohomeImgUrl: views.join(), ...car, access_token: 'sandbox', key: 'sandbox', _appid: 'lanyu' }
}
const savePortal = change(cars, { message: '保存成功' })
/** Of the merchants of a market the second has no account at the portal, and the third no representative. */
const publish: Handler = (ask) => {
  const car = found(cars, ask)
  const place = merchantsOf(car.marketId).findIndex(({ merchantId }) => merchantId === car.merchantId)
  const missing = { 1: '未绑定之家商户', 2: '未创建之家销售代表' }[place]
  if (missing) refuse(missing)
  car.carSynchroState = '3'
  logged(ask.user, car.id, '同步之家')
  return told('操作成功')
}
serve('/autohome', {
  'GET getAutoHomeInfo/:market/:id': atPortal,
  'GET getNetAutoHomeInfo/:market/:id': atPortal,
  // What comes empty belongs to the other channel.
  'POST getAutoHomeCar': (ask) => {
    const given = Object.entries(ask.body).filter(([, value]) => value !== null)
    return savePortal({ ...ask, body: Object.fromEntries(given) })
  },
  'GET getReleaseCar/:id/:channel/:sales': publish,
  'GET getEditCar/:id': publish,
})
