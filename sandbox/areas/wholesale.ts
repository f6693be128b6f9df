import dayjs from 'dayjs'

import { IN_STOCK } from '../figures/common'
import { newId, now } from '../make'
import { logged } from '../records/carLog'
import { type Car, cars } from '../records/cars'
import { followedBy, followers, mayBuy, mayLook, offerOf, openOffer } from '../records/followers'
import { serviceOf } from '../records/markets'
import { offered, offerState } from '../records/offers'
import type { User } from '../records/users'
import {
  type Ask,
  found,
  holds,
  inScope,
  marketSide,
  merchantSide,
  movers,
  page,
  paged,
  refuse,
  seesPassers,
  serve,
  told,
} from '../serve'
import { carFilters } from './car'

const isBetween = (value: number | null, from: unknown, to: unknown) =>
  Number(value) >= Number(from ?? -Infinity) && Number(value) <= Number(to ?? Infinity)
const price = (car: Car) => car.wholesalePrice ?? car.onlinePriceCents
const time = ({ wholesaleTime, createdAt }: Car) => wholesaleTime ?? createdAt
const ORDERS: Record<string, (a: Car, b: Car) => number> = {
  1: (a, b) => offerOf(b).visitsTime - offerOf(a).visitsTime,
  2: (a, b) => price(a) - price(b),
  3: (a, b) => price(b) - price(a),
  4: (a, b) => a.mileage - b.mileage,
  5: (a, b) => b.licensedAt.localeCompare(a.licensedAt),
}
const latest = (a: Car, b: Car) => time(b).localeCompare(time(a))
const inMilliseconds = ({ createdAt }: Car) => ({ createdAt: dayjs(createdAt).valueOf() })

/** Where the right to deal wholesale is looked up is the market's choice. */
function holdsRight(user: User, { marketId }: Car) {
  const { isWholesaleSaleMerchantUser, wholesaleDealerUser, isWholesaleSaleMerchant, wholesaleDealerMerchant } = user
  const own = serviceOf(marketId).isWholesaleSaleUser === '0'
  return own
    ? isWholesaleSaleMerchantUser === '1' && wholesaleDealerUser === '有效'
    : isWholesaleSaleMerchant === '1' && wholesaleDealerMerchant === '有效'
}

function offer(ask: Ask) {
  const { user, body } = ask
  const car = found(cars, ask)
  if (!movers(user)) refuse('您没有权限进行此操作')
  if (serviceOf(car.marketId).isWholesaleSale !== '1') refuse('该市场未开通批售')
  if (merchantSide(user) && !holdsRight(user, car)) refuse('有效期已过期，请联系所属市场')
  if (!IN_STOCK.includes(car.state)) refuse('车辆不在库，无法批售')
  if (offerState(car) === '1') refuse('此车辆已是批售车辆，如需修改请编辑车辆')
  const { wholesalePlace, isWholesaleTransfer, wholesalePrice } = body
  if (![wholesalePlace, isWholesaleTransfer].every((code) => code === '0' || code === '1')) refuse('参数错误')
  if (!(wholesalePrice > 0)) refuse('请输入批售价格')
  if (wholesalePrice >= car.onlinePriceCents) refuse('批售价格不能超过零售价')
  Object.assign(car, { wholesalePlace, isWholesaleTransfer, wholesalePrice }, offered(car.marketId))
  logged(user, car.id, '转为批售')
  return told(car.isWholesaleSale === '2' ? '已提交批售审核' : '批售成功')
}

/** What each decision needs, and what it makes of the offer. */
const DECISIONS: Record<string, { right: string; from: string[]; by: (user: User) => boolean; to: Partial<Car> }> = {
  1: { right: 'auditReject', from: ['2/0'], by: marketSide, to: { wholesaleSaleVerifyStatus: '1' } },
  2: {
    right: 'auditResolve',
    from: ['2/0'],
    by: marketSide,
    to: { isWholesaleSale: '1', wholesaleSaleVerifyStatus: '2', wholesaleSaleVerifyCause: null },
  },
  3: {
    right: 'cancel',
    from: ['1/2', '1/'],
    by: (user) => marketSide(user) || merchantSide(user),
    to: { isWholesaleSale: '3' },
  },
}
function decide(ask: Ask) {
  const { wholesaleSaleVerifyType, wholesaleSaleVerifyCause } = ask.body
  const car = found(cars, ask)
  const decision = DECISIONS[wholesaleSaleVerifyType] ?? refuse('参数错误')
  if (!decision.by(ask.user) || !holds(`whoCoutrol:${decision.right}`)(ask.user)) refuse('您没有权限进行此操作')
  if (!decision.from.includes(`${offerState(car)}/${car.wholesaleSaleVerifyStatus ?? ''}`))
    refuse('当前状态不能进行此操作')
  if (decision.right === 'auditReject' && !wholesaleSaleVerifyCause) refuse('请输入驳回原因')
  Object.assign(car, decision.to)
  if (decision.right === 'auditReject') car.wholesaleSaleVerifyCause = wholesaleSaleVerifyCause
  if (decision.right === 'auditResolve') car.wholesaleTime = now()
  if (decision.right === 'cancel') car.wholesaleCancelTime = now()
  return told('操作成功')
}

/** Brand, series, model, or the end of a VIN: plate and tag are the seller's own. */
const isNamed = ({ brandName, seriesName, styleName, vin }: Car, text: string) =>
  [brandName, seriesName, styleName].join(' ').toLowerCase().includes(text) || vin.toLowerCase().endsWith(text)

serve('/car', {
  'POST wholesaleSaleByMany': paged(cars, {
    ...carFilters,
    seen: mayBuy,
    also: (car, ask) => {
      const { user, body } = ask
      const { minOnlinePriceCents, maxOnlinePriceCents, minWholesalePrice, maxWholesalePrice, city } = body
      return (
        (body.wholesaleType !== '1' || !user.marketId || car.marketId === user.marketId) &&
        (!city || offerOf(car).marketCity === city) &&
        isBetween(car.onlinePriceCents, minOnlinePriceCents, maxOnlinePriceCents) &&
        isBetween(car.wholesalePrice, minWholesalePrice, maxWholesalePrice) &&
        isNamed(car, String(body.stitles ?? '').toLowerCase()) &&
        carFilters.also!(car, { ...ask, body: { ...body, stitles: null } })
      )
    },
    order: ({ body }) => ORDERS[body.sortType] ?? latest,
    show: (car) => ({ ...openOffer(car), ...inMilliseconds(car) }),
  }),
  'POST wholesaleCar': offer,
  'POST salesManagementByMany': paged(cars, {
    ...carFilters,
    seen: seesPassers,
    same: [...carFilters.same!, 'wholesalePlace', 'isWholesaleTransfer'],
    also: (car, ask) => {
      const state = offerState(car)
      const { isWholesaleSaleType: asked } = ask.body
      return (
        serviceOf(car.marketId).isWholesaleSale === '1' &&
        /^[1-5]$/.test(state) &&
        (!asked || state === asked) &&
        carFilters.also!(car, ask)
      )
    },
    order: () => latest,
    show: (car) => ({ ...car, ...offerOf(car), ...inMilliseconds(car) }),
  }),
  'POST salesManagementById': decide,
  'GET carFollowById/:id': ({ user, params }) => followedBy(user).filter(({ carId }) => carId === params.id).length,
  'POST carFollow': ({ user, body }) => {
    const ids = body.carId ? [body.carId] : String(body.carIdArr ?? '').split(',')
    const own = followedBy(user)
    if (body.isfollowNumber === '1') {
      for (const carId of ids) {
        const car = cars.find(carId)
        if (!car || !(mayBuy(user, car) || inScope(user, car))) refuse('车辆不存在或已下架')
        if (!own.some((row) => row.carId === carId)) followers.add({ id: newId(), userId: user.userId, carId })
      }
      return told('关注成功')
    }
    for (const row of own) if (ids.includes(row.carId)) followers.remove(row)
    return told('取消关注成功')
  },
  'GET archivesById/:id': (ask) => {
    const car = cars.find(ask.params.id)
    if (!car || !(mayLook(ask.user, car) || inScope(ask.user, car))) return refuse('车辆不存在或已下架')
    return [
      {
        vehicleCarTime: car.createdAt,
        vehicleCarTestingTime: car.orderSn ? dayjs(car.createdAt).add(3, 'hour').format('YYYY-MM-DD HH:mm:ss') : null,
        vehicleGateTime: car.inOutTime,
        vehicleGateState: car.inOutState,
      },
    ]
  },
})

serve('/sys/user', {
  // Ended offers stay in the list, so that nobody wonders where they are.
  'POST myCarFollow': ({ user, body }) => {
    const own = followedBy(user).flatMap(({ carId }) => cars.find(carId) ?? [])
    const answer = page(own, body)
    return { ...answer, list: answer.list.map((car) => ({ ...openOffer(car), ...inMilliseconds(car) })) }
  },
})
