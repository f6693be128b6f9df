import { PICTURES } from '@/common/toolCodes'

import { logged } from '../records/carLog'
import { carPictures, cars } from '../records/cars'
import { merchants } from '../records/merchants'
import { type ToolCar, toolCars } from '../records/toolCars'
import { shopCodeOf, toolShop, toolShops } from '../records/toolShops'
import {
  type Ask,
  found,
  type Handler,
  inScope,
  marketSide,
  merchantSide,
  movers,
  paged,
  refuse,
  remove,
  seesPassers,
  serve,
  told,
} from '../serve'
import { table } from '../tables'
import { enter } from './carEntry'
import { smsCode } from './signIn'

// The outside dealer tool.

/** Merchants decide for themselves, the market's side for those in its scope. */
function merchantOf({ user, body, params }: Ask) {
  const merchant = merchants.find(body.merchantId ?? params.merchantId) ?? refuse('车商不存在')
  const may = (merchantSide(user) || marketSide(user)) && inScope(user, merchant)
  return may ? merchant : refuse('您没有权限进行此操作')
}
const shops = {
  get rows() {
    return toolShops.rows.map((shop) => ({ ...merchants.find(shop.merchantId)!, ...shop }))
  },
}
function bind(ask: Ask, own: Parameters<typeof toolShop>[1]) {
  const { merchantId } = merchantOf(ask)
  if (toolShops.find(merchantId)) refuse('该车商已绑定大风车')
  toolShops.add(toolShop(merchantId, own))
  return told('绑定成功')
}
const SETTINGS =
  'fengcheCarAuto autoFengcheCar fengcheDetection fengcheMarketing fengchePushClue imgUse autoCarOut autoCarInfo'.split(
    ' ',
  )

serve('/merchant', {
  'POST getFengCheMerchant': (ask) => {
    const { fengcheRoleCode, fengcheShopCode, fengcheShopName, fengcheMobile, bindingSource } = ask.body
    if (ask.user.role !== 'merchan') refuse('仅车商负责人可绑定')
    // The tool is asked whose shop that is.
    if (fengcheRoleCode && fengcheRoleCode !== 'boss') refuse('请使用门店负责人账号授权')
    // Anybody can make a link that asks for it, and write a phone into it.
    if (bindingSource === '1' && fengcheShopCode !== shopCodeOf(ask.user.mobile)) {
      refuse('该门店负责人不是当前账号的手机号，请在绑定页面用短信验证码绑定')
    }
    const { merchantId } = merchantOf(ask)
    const others = toolShops.rows.filter((shop) => shop.merchantId !== merchantId)
    if (fengcheShopCode && others.some((shop) => shop.fengcheShopCode === fengcheShopCode)) {
      refuse('该门店已绑定其他车商')
    }
    const known = toolShops.find(merchantId)
    if (known) toolShops.remove(known)
    return bind(ask, {
      ...(fengcheShopCode && { fengcheShopCode }),
      ...(fengcheShopName && { fengcheShopName }),
      ...(fengcheMobile && { fengcheMobile }),
    })
  },
  'POST bindingFengCheList': paged(shops, {
    seen: seesPassers,
    same: ['marketId', 'merchantId'],
    containing: ['respoName', 'respoPhone'],
  }),
  'POST unbindFengche': (ask) => {
    toolShops.remove(toolShops.find(merchantOf(ask).merchantId) ?? refuse('未绑定大风车'))
    return told('解绑成功')
  },
  'POST openFengCheSynchronization': (ask) => {
    const shop = toolShops.find(merchantOf(ask).merchantId) ?? refuse('未绑定大风车')
    for (const name of SETTINGS) if (name in ask.body) Object.assign(shop, { [name]: ask.body[name] })
    return told('操作成功')
  },
})

/** Cars on their way to the tool. Each question finds a few more of them counted. */
interface Run {
  merchantId: string
  ids: string[]
  asked: number
  began: number
}
const runs = table<Run>('merchantId', () => [])
const STEPS = 3
/** It ends also when nobody asks; the next run then takes its place. */
const isUnderWay = ({ asked, began }: Run) => asked < STEPS && Date.now() - began < STEPS * 10_000
/** The third car of a run fails; what has a copy there already is not sent again. */
function countsOf({ ids, asked }: Run) {
  const done = ids.slice(0, Math.ceil((ids.length * asked) / STEPS))
  const kinds = done.map((id, index) => (cars.find(id)?.fengcheCarId ? 'repeat' : index === 2 ? 'false' : 'true'))
  const count = (kind: string) => kinds.filter((one) => one === kind).length
  return {
    totalNum: ids.length,
    repeatNum: count('repeat'),
    falseNum: count('false'),
    trueNum: count('true'),
  }
}

const refreshPictures: Handler = ({ user, body }) => {
  const car = toolCars.rows.find(({ fengcheCarId }) => fengcheCarId === body.carId)
  if (!car || !inScope(user, car)) refuse('车辆不存在')
  const held = JSON.parse(car.imgInfo) as object[]
  if (held.length < 7) {
    const more = carPictures(car.id, 2).split(',')
    car.imgInfo = JSON.stringify([...held, ...more.map((pictureBig) => ({ businessType: PICTURES.car, pictureBig }))])
  }
  return told('图片更新成功')
}

serve('/souche', {
  'GET bindingSendMsg/:phone': ({ params }) =>
    /^1[3-9]\d{9}$/.test(params.phone ?? '') ? told('发送成功') : refuse('手机号格式不正确'),
  'POST getBindingMerchant': (ask) => {
    if (ask.body.code !== smsCode) refuse('验证码错误')
    return bind(ask, { fengcheMobile: ask.body.phone })
  },
  'GET selectBossPhone/:user': () => told('请使用门店负责人手机号138****0006的账号授权'),
  'POST selectiveSynchronization': (ask) => {
    const { merchantId } = merchantOf(ask)
    if (!toolShops.find(merchantId)) refuse('未绑定大风车')
    const former = runs.find(merchantId)
    if (former && isUnderWay(former)) refuse('已有车辆正在同步，请稍后再试')
    const ids = String(ask.body.ids).split(',').filter(Boolean)
    if (ids.some((id) => cars.find(id)?.merchantId !== merchantId)) refuse('车辆不属于该车商')
    if (former) runs.remove(former)
    runs.add({ merchantId, ids, asked: -1, began: Date.now() })
    return told('提交成功')
  },
  'GET getSendDaFengCheNum/:merchantId': (ask) => {
    const run = runs.find(merchantOf(ask).merchantId)
    if (!run) return { totalNum: 0, repeatNum: 0, falseNum: 0, trueNum: 0 }
    run.asked = Math.min(STEPS, run.asked + 1)
    return countsOf(run)
  },
  'GET verifyResult/:merchantId': (ask) => {
    const run = runs.find(merchantOf(ask).merchantId)
    if (run) runs.remove(run)
    return null
  },
  'GET updateFengCheImg': refreshPictures,
})

const TESTED: Record<string, string> = { 0: '2', 1: '3' }
serve('/car', {
  'POST deleteFengCheCar': remove(toolCars, { who: movers, message: '删除成功' }),
  'POST getFengCheCarInfo': (ask) => {
    const car = found(toolCars, ask)
    return { car, listImg: JSON.parse(car.imgInfo) }
  },
  'POST upFengCheCar': async (ask) => {
    const car = toolCars.rows.find(({ fengcheCarId }) => fengcheCarId === ask.body.fengcheCarId) as ToolCar
    if (!car || !inScope(ask.user, car)) refuse('车辆不存在')
    if (car.state !== '0') refuse('该车辆已处理')
    // Whose car it is and what its inspection says is known here.
    const { marketId, merchantId, detectionStatus, reportPdfUrl } = car
    const known = { marketId, relationId: merchantId, fengchePdfUrl: reportPdfUrl }
    const firstTesting = TESTED[detectionStatus ?? ''] ?? '6'
    const id = await enter({ ...ask, body: { ...ask.body, ...known, firstTesting } })
    car.state = '1'
    logged(ask.user, String(id), '大风车入库')
    return told('申请入库成功')
  },
})
