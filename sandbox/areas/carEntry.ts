import { BLACK_LIST, STAYS } from '../records/arrivals'
import { logged } from '../records/carLog'
import { type Car, cars, enteredCar } from '../records/cars'
import { serviceOf } from '../records/markets'
import { type Merchant, merchants, merchantsOf } from '../records/merchants'
import {
  change,
  either,
  groupSide,
  type Handler,
  holds,
  inScope,
  merchantSide,
  one,
  refuse,
  serve,
  type Who,
} from '../serve'
import { edited } from './stock'

// What a market holds against a merchant.

const json = (reply: object) => new Response(JSON.stringify({ result: null, message: '', ...reply }))

/** In the market that looks at arrears: the place of each merchant in its list tells what it answers. */
const ARREARS: Record<number, { code: number; message: string }> = {
  1: { code: -1, message: '钱包余额不足500元，请及时充值' },
  2: { code: 500, message: '商户欠费，禁止录车，请先缴清费用' },
  3: { code: 200, message: '' },
}
const placeOf = (merchant: Merchant) => merchantsOf(merchant.marketId).indexOf(merchant)
const arrearsOf = (merchant: Merchant) => (merchant.marketId === 'd25' ? ARREARS[placeOf(merchant)] : undefined)
const hasQuota = (merchant: Merchant) => !(placeOf(merchant) === (merchant.marketId === 'd25' ? 4 : 1))

// May a car be entered?

const isInStock = (vin: string, marketId: string) =>
  cars.rows.some((car) => car.vin === vin && car.marketId === marketId && car.state !== '2')
/** These markets leave their merchants alone. */
const isExempt: Who = (user) => merchantSide(user) && ['caf', 'fb9'].includes(user.marketId ?? '')
const isOwed = (plate: string) => STAYS[plate]?.owed

const enter: Handler = ({ user, body }) => {
  if (!holds('addCar')(user)) refuse('您没有权限进行此操作')
  const merchant = merchants.find(body.relationId) ?? refuse('请选择车商')
  if (!inScope(user, merchant) || merchant.marketId !== body.marketId) refuse('您没有权限进行此操作')
  if (isInStock(body.vin, merchant.marketId)) refuse('该车架号已在库')
  const { isTestBlack, unpaidBlockEntry } = serviceOf(merchant.marketId)
  const listed = isTestBlack === '1' && !isExempt(user) ? BLACK_LIST[body.vin] : undefined
  if (listed?.vehicleType === '0' && listed.limitStatus === '1') refuse(listed.abnormalCauses)
  if (arrearsOf(merchant)?.code === 500) refuse('商户欠费，禁止录车，请先缴清费用')
  if (body.isCarType === '2' && !hasQuota(merchant)) refuse('指标额度已用完')
  if (unpaidBlockEntry === '1' && isOwed(body.currentPlateNumber)) refuse('该车辆有未缴停车费')
  const car = cars.add(enteredCar(merchant, body))
  logged(user, car.id, '录车')
  return car.id
}

/** A changed car on shelf is looked at again where the market does so. */
const changeCar = change(cars, {
  who: either(groupSide, holds('carAdmin:carInfo:editCar')),
  unless: (car) => car.frozenStatus === '1' && '操作失败，请先解冻车辆',
  then: (car, { user, body }) => {
    if (body.coverUrl) Object.assign(car, { displayImgUrl: body.coverUrl, sharePath: body.coverUrl.split(',')[0] })
    if (car.state === '1' && car.isShelfExamine === '0') Object.assign(car, { state: '5', examineState: '6' })
    logged(user, car.id, '编辑车辆')
  },
  message: '修改成功',
})

serve('/car', {
  'POST upCarForApp': enter,
  'POST unCarForAppById': (ask) => changeCar(edited(ask)),
  'POST verifyExistenceVin': ({ user, body }) =>
    body.newVin !== body.oldVin && isInStock(body.newVin, body.marketId || user.marketId)
      ? refuse('该车架号已在库')
      : null,
  // A merchant without arrears gets an empty answer.
  'POST getMoneybagCarMsg': ({ body }) => {
    const arrears = arrearsOf(merchants.find(body.relationId) ?? refuse('车商不存在'))
    return arrears ? json(arrears) : new Response('')
  },
  'GET getIndicatorsLot/:merchantId': ({ params }) =>
    hasQuota(merchants.find(params.merchantId) ?? refuse('车商不存在')) ? null : refuse('指标额度已用完'),
  'GET getLabelData/:id': one(cars),
})

serve('/testing', { 'POST testBlacklistByVin': ({ body }) => BLACK_LIST[body.vin] ?? null })

const inside = (plate: string) => cars.rows.find((car) => car.currentPlateNumber === plate && car.inOutState === '0')
serve('/payment', {
  'POST collectPlate': ({ body }) => {
    const car: Car = inside(body.currentPlateNumber) ?? refuse('暂无出入场记录')
    return { enterDate: car.inOutTime, parkFee: 15 }
  },
  'POST unpaidBlockEntry': ({ body }) => {
    const { owed, ...stay } = STAYS[body.currentPlateNumber] ?? {}
    return owed ? json({ code: 500, message: '该车辆有未缴停车费', result: stay }) : 'amount' in stay ? stay : null
  },
})

const people = (merchant: Merchant) => {
  const { respoName, respoPhone, merchantPhone } = merchant
  const main = { linkMan: respoName, linkPhone: respoPhone, merchantPhone, type: '1' }
  const other = { linkMan: '李娜', linkPhone: '13857108899', merchantPhone, type: '2' }
  // Most have one main contact, the second merchant two, the third none, the fourth nobody at all.
  const all = [[main, other], [main, { ...other, type: '1' }], [other, { ...main, type: '2' }], []]
  return all[placeOf(merchant)] ?? all[0]
}
serve('/merchant', {
  'GET getMerPhone/:id': ({ params }) => people(merchants.find(params.id) ?? refuse('车商不存在')),
  'POST selectMerchantByMerchantId': ({ body }) => {
    const merchant = merchants.find(body.merchantId) ?? refuse('车商不存在')
    // The second of a market has lost its right to sell wholesale.
    return {
      ...merchant,
      isWholesaleSaleMerchant: '1',
      wholesaleDealerMerchant: placeOf(merchant) === 1 ? '过期' : '有效',
    }
  },
})
