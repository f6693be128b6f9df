import dayjs from 'dayjs'

import { daysAgo, dice, hexId, newId, now, TIME } from '../make'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { markets } from './markets'
import { type Merchant, merchantsOf } from './merchants'
import type { User } from './users'

type Text = string | null

export interface Clue {
  id: string
  carsId: string
  /** "1" buys, "0" sells. */
  sellOrBuy: string
  marketId: string
  /** Who entered it, when that was a merchant. */
  merchantId: Text
  linkman: Text
  linkmanPhone: Text
  wechatId: Text
  carTitle: string
  vehicle: Text
  city: string
  carYear: number | null
  mileage: number | null
  carPrice: number | null
  licensedAt: Text
  beizhu: Text
  isOwnCar: string
  carId: Text
  isRead: string
  dataSources: string
  sourcePlatform: string
  createTime: string
  fengcheClueId: Text
  remark: Text
  demand: Text
  fromAndCreateTime: Text
}
export interface CluePush {
  id: string
  carsId: string
  /** Whom it reached; the market alone when there is no merchant. */
  merchantId: Text
  merchantName: Text
  merchantStaffName: Text
  marketId: string
  marketName: string
  createTime: string
}

const CLUE_SOURCES = ['主站', '爬虫', '车市', '人员录入', '平台对接', '后台录入']
const NAMES = '陈女士 刘先生 赵晓梅 孙国强 何先生 罗敏 高先生 谢丽娟'.split(' ')
const COUNT = 25

export const clues = table<Clue>('carsId', () =>
  ['671', 'fb9'].flatMap((marketId) =>
    ['1', '0'].flatMap((sellOrBuy) => {
      const stock = cars.rows.filter((car) => car.marketId === marketId && car.state === '1')
      return Array.from({ length: marketId === '671' ? COUNT : 4 }, (_, index) => {
        const { number, chance } = dice(`clue ${marketId} ${sellOrBuy} ${index}`)
        const car = stock[index % stock.length]!
        const source = index % CLUE_SOURCES.length
        // Phone, phone and account, account alone, neither.
        const way = index % 5
        const hours = [2, 47, 49][index]
        return {
          id: hexId('clue read', marketId, sellOrBuy, index),
          carsId: hexId('clue', marketId, sellOrBuy, index),
          sellOrBuy,
          marketId,
          merchantId: null,
          linkman: index === 7 ? null : NAMES[index % NAMES.length]!,
          linkmanPhone: way < 3 ? `139${String(57_000_000 + index * 137_911 + Number(sellOrBuy))}` : null,
          wechatId: way === 1 || way === 3 ? `wx_${marketId}${index}` : null,
          carTitle: `${car.brandName} ${car.seriesName} ${car.styleName}`,
          vehicle: car.styleName,
          city: markets.find(marketId)!.city,
          carYear: number(1, 9),
          mileage: index === 9 ? null : number(1, 15, 1),
          carPrice: car.onlinePriceCents,
          licensedAt: car.licensedAt,
          beizhu: chance(40) ? '希望周末看车，可以置换' : null,
          ...(index % 3 ? { isOwnCar: '非自有车源', carId: null } : { isOwnCar: '自有车源', carId: car.id }),
          isRead: index % 4 ? '0' : '1',
          dataSources: String(source),
          sourcePlatform: CLUE_SOURCES[source]!,
          createTime: hours ? dayjs().subtract(hours, 'hour').format(TIME) : daysAgo(index + 2, 9 + (index % 9), 12),
          fengcheClueId: index % 6 === 2 ? `FC${index}` : null,
          remark: null,
          demand: index % 4 === 1 ? '一个月内购车' : null,
          fromAndCreateTime: null,
        }
      })
    }),
  ),
)

/** A clue as somebody leaves it; the source is its place in `CLUE_SOURCES`. */
export function enteredClue(given: Partial<Clue> & Pick<Clue, 'marketId' | 'sellOrBuy'>, source: '2' | '3') {
  const carsId = newId()
  return clues.add({
    merchantId: null,
    linkman: null,
    linkmanPhone: null,
    wechatId: null,
    carTitle: '',
    vehicle: null,
    city: '',
    carYear: null,
    mileage: null,
    carPrice: null,
    licensedAt: null,
    beizhu: null,
    remark: null,
    demand: null,
    fromAndCreateTime: null,
    ...given,
    id: hexId('clue read', carsId),
    carsId,
    isOwnCar: '非自有车源',
    carId: null,
    isRead: '0',
    dataSources: source,
    sourcePlatform: CLUE_SOURCES[Number(source)]!,
    createTime: now(),
    fengcheClueId: null,
  })
}

/** `market` is another one than the clue's own. */
export function pushed(
  clue: Clue,
  merchant?: Merchant,
  merchantStaffName: Text = null,
  market = clue.marketId,
): CluePush {
  const { marketId, marketName } = markets.find(merchant?.marketId ?? market)!
  const { merchantId = null, merchantName = null } = merchant ?? {}
  return {
    id: hexId('push', clue.carsId, merchantId ?? marketId),
    carsId: clue.carsId,
    merchantId,
    merchantName,
    merchantStaffName,
    marketId,
    marketName,
    createTime: dayjs().format(TIME),
  }
}
/** To somebody of a merchant, to a merchant, and to a market alone. */
export const cluePushes = table<CluePush>('id', () =>
  clues.rows
    .filter((_, index) => index % 5 === 2)
    .flatMap((clue, place) => {
      const [first, second] = merchantsOf(clue.marketId)
      const all = [[pushed(clue, first, '李娜')], [pushed(clue, first), pushed(clue, second)], [pushed(clue)]]
      return all[place % 3]!.map((push) => ({ ...push, createTime: daysAgo(place % 9, 15, 20) }))
    }),
)

/** A dealer was sent a clue for this car. */
export const hasClue = ({ merchantId }: User, { id }: Car) =>
  !!merchantId &&
  cluePushes.rows.some((push) => push.merchantId === merchantId && clues.find(push.carsId)?.carId === id)
