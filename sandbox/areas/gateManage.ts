import { happening } from '../happenings'
import { newId, now } from '../make'
import { type Car, cars } from '../records/cars'
import { type BlackCar, blackCars, whiteCars, type WhiteEntry } from '../records/gateLists'
import { gates, mayPass, passages, passGate } from '../records/gates'
import { markets } from '../records/markets'
import { merchants } from '../records/merchants'
import { entries } from '../records/temporaryCars'
import {
  admitsVisitors,
  type Ask,
  both,
  change,
  found,
  inScope,
  marketSide,
  merchantSide,
  movers,
  one,
  page,
  paged,
  refuse,
  remove,
  reply,
  seesPassers,
  serve,
  told,
  type Who,
} from '../serve'

/** The market whose gates an entry is for. */
function marketFor({ user, body }: Ask) {
  const market = markets.find(body.marketId ?? user.marketId) ?? refuse('请选择市场')
  return inScope(user, { marketId: market.marketId }) ? market : refuse('该市场不在您的管理范围内')
}
/** A merchant's people keep what is their own. */
function whiteEntry(ask: Ask): Partial<WhiteEntry> {
  const { marketId, marketName } = marketFor(ask)
  const merchant = merchants.find(ask.user.merchantId ?? ask.body.merchantId)
  if (merchant && merchant.marketId !== marketId) refuse('该车商不属于所选市场')
  const { id, plateNumber } = ask.body as WhiteEntry
  if (!/^.{7,8}$/.test(plateNumber ?? '')) refuse('车牌号格式错误')
  if (whiteCars.rows.some((one) => one.marketId === marketId && one.plateNumber === plateNumber && one.id !== id))
    refuse('该车牌号已在白名单中')
  const { merchantId = null, merchantName = null } = merchant ?? {}
  return { ...ask.body, marketId, marketName, merchantId, merchantName }
}
const whiteKeepers = both(movers, admitsVisitors)
/** An entry of nobody is the market's. */
const isWhiteOf: Who = (user, { merchantId }: WhiteEntry) => !merchantSide(user) || merchantId === user.merchantId

function blackEntry(ask: Ask): Partial<BlackCar> {
  if (!marketSide(ask.user)) refuse('您没有权限进行此操作')
  const { vehicleType, isLicensePlate, plateNumber = '', rFid = '', vin, remarks } = ask.body
  if (isLicensePlate ? !/^.{7,8}$/.test(plateNumber) : rFid.length !== 8)
    refuse(isLicensePlate ? '车牌号格式错误' : 'RFID格式错误')
  const { marketId, marketName } = marketFor(ask)
  checkBlack({ id: ask.body.id, marketId, plateNumber, rFid })
  const codes = { vehicleType: String(vehicleType), isLicensePlate: String(isLicensePlate) }
  return { marketId, marketName, ...codes, plateNumber, rFid, vin, remarks }
}

/** One entry in force for each car: who lifts it has lifted the bar. */
function checkBlack({ id, marketId, plateNumber, rFid }: Pick<BlackCar, 'id' | 'marketId' | 'plateNumber' | 'rFid'>) {
  const isSame = (one: BlackCar) => (plateNumber ? one.plateNumber === plateNumber : one.rFid === rFid)
  if (blackCars.rows.some((one) => one.id !== id && one.marketId === marketId && one.isValid === '1' && isSame(one)))
    refuse('该车辆已在黑名单中')
}

serve('/gateManage', {
  'POST notAccessed': () => visits().length,
  'POST selectAbnormalByMany': ({ body }) => page(visits(), body),
  'POST selectAbnormalWeekByMany': () => visits(),
  'POST visitAbnormal': reply(),

  'POST gateInOutName': (ask) => {
    const { marketId } = ask.body
    return gates.rows.filter((gate) => gate.marketId === marketId).map(({ inOutName }) => inOutName)
  },
  'POST gateInOutList': paged(passages, {
    same: ['marketId', 'carState', 'status', 'isAuto', 'inOutName'],
    containing: ['plateNumber', 'rfid'],
    span: { inOutTime: ['startTime', 'endTime'] },
    // Merchants follow their own cars, and those that they let in.
    seen: (user, { carId, marketId }) =>
      seesPassers(user, {
        marketId,
        merchantId: cars.find(carId)?.relationId ?? entries.find(carId)?.merchantId ?? 'gone',
      }),
    order: () => (a, b) => b.inOutTime.localeCompare(a.inOutTime),
  }),

  'POST gateWhiteList': paged(whiteCars, {
    same: ['marketId', 'merchantId'],
    containing: ['tel', 'plateNumber', 'vehicleOwnerName'],
    seen: both(seesPassers, isWhiteOf),
    span: { createDate: ['startTime', 'endTime'] },
  }),
  'POST gateWhiteSave': (ask) => {
    if (!whiteKeepers(ask.user)) refuse('您没有权限进行此操作')
    whiteCars.add({ ...(whiteEntry(ask) as WhiteEntry), id: newId(), createDate: now() })
    return told('新增成功')
  },
  'POST gateWhiteModify': (ask) =>
    change(whiteCars, { who: both(whiteKeepers, isWhiteOf) })({ ...ask, body: whiteEntry(ask) }),
  'POST gateWhiteDelete': remove(whiteCars, { who: both(whiteKeepers, isWhiteOf) }),

  'POST gateBlackMany': paged(blackCars, {
    same: ['marketId', 'isValid', 'vehicleType'],
    containing: ['plateNumber'],
    ending: ['rFid'],
    seen: (user, entry) => marketSide(user) && inScope(user, entry),
  }),
  'GET gateBlackInfo/:id': one(blackCars, { who: marketSide }),
  'POST isGateBlack': (ask) => {
    const entry = blackEntry(ask)
    // What it was known by before goes with the record, not with what the form says.
    if (ask.body.id) Object.assign(found(blackCars, ask), entry)
    else
      blackCars.add({
        ...(entry as BlackCar),
        id: newId(),
        isValid: '1',
        createBy: ask.user.realName,
        createDate: now(),
      })
    return told(ask.body.id ? '修改成功' : '添加成功')
  },
  'GET gateBlackStatus/:id/:status': (ask) => {
    const entry = found(blackCars, ask)
    if (!marketSide(ask.user)) refuse('您没有权限进行此操作')
    if (ask.params.status === '1') checkBlack(entry)
    entry.isValid = ask.params.status === '1' ? '1' : '0'
    return told(entry.isValid === '1' ? '恢复成功' : '撤销成功')
  },
  'GET isOffGateBlack/:id': remove(blackCars, { who: marketSide, message: '删除成功' }),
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

// The market's own gates open by themselves for cars with a card.
for (const [isInOut, name, title] of [
  ['0', 'carEnters', '道闸：车辆入场'],
  ['1', 'carLeaves', '道闸：车辆出场'],
] as const) {
  const gateOf = ({ marketId }: Car) =>
    gates.rows.find((gate) => gate.marketId === marketId && gate.kind === '1' && gate.isInOut === isInOut)
  /** One market has no gate that leads in. */
  const passes = (car: Car, gate = gateOf(car)) => !!gate && mayPass(car, gate)
  happening(name, {
    title,
    among: () => cars.rows.filter((car) => car.state !== '2' && passes(car)),
    text: ({ currentPlateNumber, seriesName, merchantName }) => `${currentPlateNumber} ${seriesName} ${merchantName}`,
    act: (car) => passGate(car, gateOf(car)!),
  })
}
