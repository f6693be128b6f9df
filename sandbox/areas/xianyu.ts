import { newId, now } from '../make'
import { type Car, cars } from '../records/cars'
import { serviceOf } from '../records/markets'
import { merchants } from '../records/merchants'
import {
  isLive,
  liveCarsOf,
  secondHandAccount,
  secondHandAccounts,
  type SecondHandCar,
  secondHandCars,
  takeDown,
} from '../records/secondHand'
import {
  type Ask,
  type Handler,
  holds,
  inScope,
  marketSide,
  merchantSide,
  movers,
  narrowed,
  paged,
  refuse,
  seesPassers,
  serve,
  told,
} from '../serve'
import { carFilters, order } from './car'

// The outside second-hand market.

const withOwner = (merchantId: string) => {
  const { merchantAbbreviation, marketName, respoName, respoPhone } = merchants.find(merchantId)!
  return { merchantAbbreviation, marketName, respoName, respoPhone }
}
const accounts = {
  get rows() {
    return secondHandAccounts.rows.map((account) => ({ ...account, ...withOwner(account.merchantId) }))
  },
}
const accountOf = ({ user, body }: Ask) => {
  const account = secondHandAccounts.find(body.merchantId)
  return account && inScope(user, account) ? account : undefined
}

const shown = {
  get rows() {
    return secondHandCars.rows.flatMap(({ log: _, ...record }) => {
      const car = cars.find(record.carId)
      return car ? [{ ...car, ...record, respoName: withOwner(car.merchantId).respoName }] : []
    })
  },
}

const noted = (record: SecondHandCar, { user }: Ask, logContents: string) =>
  record.log.unshift({
    createBy: user.realName ?? null,
    createTime: now(),
    logContents,
    xianyuReviewState: record.xianyuReviewState,
    xianyuReason: record.xianyuReason,
  })

/** A car is offered elsewhere by its own people only. */
const own = ({ user }: Ask, car: Car | undefined) =>
  car && movers(user) && inScope(user, car) ? car : refuse(car ? '您没有权限进行此操作' : '车辆不存在')

const send: Handler = (ask) => {
  const ids: string[] = ask.body.ids
  const offered = ids.map((id) => own(ask, cars.find(id)))
  const gone = offered.find(({ state }) => !'01'.includes(state))
  if (gone) refuse(`${gone.seriesName} ${gone.styleName}已不在库，请重新选择`)
  const account = secondHandAccounts.find(ask.body.merchantId) ?? refuse('未绑定闲鱼账号')
  if (offered.some(({ merchantId }) => merchantId !== account.merchantId)) refuse('车辆不属于该车商')
  const { max_car_publish_limit: limit } = account
  if (limit !== null && liveCarsOf(account.merchantId).length + ids.length > limit) refuse('超过闲鱼可发布车辆数')
  const isReviewed = serviceOf(account.marketId).xianyuReview === '1'
  for (const car of offered) {
    for (const old of secondHandCars.rows.filter(({ carId }) => carId === car.id)) secondHandCars.remove(old)
    const record = secondHandCars.add({
      id: newId(),
      carId: car.id,
      xianyuReason: null,
      log: [],
      ...(isReviewed
        ? { xianyuState: null, xianyuReviewState: '0', xianyuTime: null }
        : { xianyuState: '0', xianyuReviewState: '1', xianyuTime: now() }),
    })
    noted(record, ask, '提交闲鱼同步')
    car.xianYuId = record.id
  }
  return told(isReviewed ? '提交成功，请等待审核' : '同步成功')
}
function review(ask: Ask, id: string, state: string, reason: string | null) {
  const record = secondHandCars.find(id)
  const car = cars.find(record?.carId)
  if (!record || !car || !marketSide(ask.user) || !inScope(ask.user, car)) refuse('您没有权限进行此操作')
  if (record.xianyuReviewState !== '0') refuse('当前状态不能进行此操作')
  if (state === '2' && !reason) refuse('请输入驳回原因')
  const passed = state === '1'
  Object.assign(record, {
    xianyuReviewState: state,
    xianyuReason: reason,
    ...(passed && { xianyuState: '0', xianyuTime: now() }),
  })
  if (!passed) car.xianYuId = null
  noted(record, ask, passed ? '审核通过' : '审核驳回')
}

serve('/xianyu', {
  'POST addXianYuCar': send,
  'POST downShelfXianYu': (ask) => {
    const record = secondHandCars.find(ask.body.id) ?? refuse('车辆不存在')
    own(ask, cars.find(record.carId))
    takeDown(record)
    return told('下架成功')
  },
  'POST selectXianYuMerchant': (ask) => {
    const account = accountOf(ask)
    return account ? { ...account, car_publish_count: liveCarsOf(account.merchantId).length } : null
  },
  'POST selectXianYuMerchantInfo': (ask) => {
    const { merchantId, xianyuAccount, xianyuTime } = accountOf(ask) ?? refuse('未绑定闲鱼账号')
    return { ...withOwner(merchantId), xianyuAccount, xianyuTime }
  },
  'POST selectXianYuBinDingMerchantByMany': paged(accounts, {
    seen: seesPassers,
    same: ['marketId', 'merchantId'],
    containing: ['respoName', 'respoPhone'],
  }),
  'POST getXianYuUnbind': (ask) => {
    const account = accountOf(ask) ?? refuse('未绑定闲鱼账号')
    if (!holds('bindXY:unBind')(ask.user)) refuse('您没有权限进行此操作')
    liveCarsOf(account.merchantId).forEach(takeDown)
    secondHandAccounts.remove(account)
    return told('解绑成功')
  },
  'POST selectXianYuCarByMany': paged(shown, {
    seen: seesPassers,
    same: ['marketId', 'merchantId', 'brandName', 'seriesName', 'xianyuState', 'xianyuReviewState'],
    ending: ['vin'],
    containing: ['currentPlateNumber', 'respoName'],
    also: carFilters.also,
    order: (ask) => (ask.body.orderNum ? order(ask) : undefined),
  }),
  'POST selectChooseSynXianYuCarByMerchantId': (ask) => {
    const taken = new Set(secondHandCars.rows.filter(isLive).map(({ carId }) => carId))
    const free = narrowed(cars, { ...carFilters, also: ({ id, state }) => '01'.includes(state) && !taken.has(id) }, ask)
    return paged({ rows: free }, { order })(ask)
  },
  'POST reviewXianYuCar': (ask) => {
    const { id, xianyuReviewState, xianyuReason } = ask.body
    review(ask, id, xianyuReviewState, xianyuReason ?? null)
    return told(xianyuReviewState === '1' ? '审核通过' : '驳回成功')
  },
  'POST batchApproved': (ask) => {
    const waiting = (ask.body as string[]).filter((id) => secondHandCars.find(id)?.xianyuReviewState === '0')
    if (!waiting.length) refuse('没有待审核的车辆')
    for (const id of waiting) review(ask, id, '1', null)
    return told(`${waiting.length}辆车审核通过`)
  },
  'POST selectXianYuCarLog': ({ user, body }) => {
    const record = secondHandCars.find(body.id)
    const car = cars.find(record?.carId)
    return record && car && inScope(user, car) ? record.log : []
  },
  // The market's own page for authorisations calls this with the token that the app has handed it.
  'POST bindByPage': ({ user }) => {
    if (!merchantSide(user) || !user.merchantId) refuse('仅车商可绑定')
    if (secondHandAccounts.find(user.merchantId)) refuse('已绑定闲鱼账号')
    secondHandAccounts.add(secondHandAccount(user.merchantId!, user.marketId!))
    return told('绑定成功')
  },
})
