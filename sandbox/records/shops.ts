import dayjs from 'dayjs'

import { config } from '@/config'

import { hexId, now, TIME } from '../make'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { markets } from './markets'
import { merchants } from './merchants'
import type { User } from './users'

/** A car that is sold at a lower price for a while. */
interface Sale {
  id: string
  spikePrice: number
  /** In milliseconds. */
  end: number
}
const SECOND = 1000
const HOUR = 3600 * SECOND
/** How many sales the markets have; the others have none. */
const SALES: Record<string, number> = { 671: 12, fb9: 8 }
/** A list still shows a sale for a moment after its end. */
const LINGERS = 3 * SECOND

const onShelf = () => cars.rows.filter(({ state }) => state === '1')

export const sales = table<Sale>('id', () =>
  Object.entries(SALES).flatMap(([marketId, count]) =>
    onShelf()
      .filter((car) => car.marketId === marketId && car.isFaceToFace !== '0' && car.coverUrl)
      .slice(0, count)
      .map(({ id, onlinePriceCents }, index) => ({
        id,
        spikePrice: Number((onlinePriceCents * 0.93).toFixed(2)),
        end: Date.now() + (index === 1 ? 40 * SECOND : (index + 1) * 25 * HOUR),
      })),
  ),
)

/** What nobody outside may see of a car: whose it is on paper, and what it has cost. */
const PUBLIC = (
  'id brandName brandType brandId seriesName seriesId styleName styleId carType transmission fuelType displacement ' +
  'isTurboCharger emissionStandard exteriorColorName interiorColorName brightPointsConfig sellingPoint nature licensedAt ' +
  'mileage isFaceToFace newCarGuidePriceCents displayImgUrl coverUrl sharePath vrUrl vrOrdinaryUrl testingCompany orderSn ' +
  'firstTesting testAssay testNumber chaTestUrl cardTypeName orderResultArr inOutState isWholesaleSale marketId marketName ' +
  'relationId merchantId merchantName linkMan linkPhone createdAliasAt isRegularMaintenance validateDate forceInsuranceDate'
).split(' ') as (keyof Car)[]

/** A market as the public sees it; one has no place on the map and no phone. */
export function shopMarket(marketId: unknown) {
  const market = markets.find(marketId)
  const place = config.marketAddresses.find((entry) => entry.marketId === marketId)
  return (
    market && {
      marketId: market.marketId,
      marketName: market.marketName,
      marketPhone: place ? market.marketPhone : null,
      marketAddress: place?.location ?? `${market.province}${market.city}`,
      // The table holds the two the other way round.
      latitude: place?.longitude ?? null,
      longitude: place?.latitude ?? null,
      logoImg: `/host/merchants/${encodeURIComponent(market.marketName)}.png`,
      imgUrl: place ? `/host/adverts/${market.marketId}.jpg` : null,
      remarks: place
        ? `<p><b>${market.marketName}</b>占地 200 亩，入驻车商 12 家，提供检测、过户、金融一站式服务。</p>` +
          '<script>alert(1)</script><ul><li>真实在库</li><li>明码标价</li></ul>'
        : null,
    }
  )
}

export function shopCar(car: Car) {
  const open = Object.fromEntries(PUBLIC.map((field) => [field, car[field] ?? null])) as Partial<Car>
  const sale = sales.find(car.id)
  const merchant = merchants.find(car.relationId)
  const market = shopMarket(car.marketId)
  const running = sale && sale.end + LINGERS > Date.now()
  return {
    ...open,
    carId: car.id,
    onlinePriceCents: car.isFaceToFace === '0' ? 0 : car.onlinePriceCents,
    wholesalePrice: car.isWholesaleSale === '1' ? car.wholesalePrice : null,
    wholesaleTime: car.isWholesaleSale === '1' ? car.createdAliasAt : null,
    spikePrice: running ? sale.spikePrice : null,
    validityEnd: running ? dayjs(sale.end).format(TIME) : null,
    validityNow: running ? now() : null,
    merchantPhone: merchant?.merchantPhone,
    merchantHead: merchant?.logoImgUrl,
    respoPhone: merchant?.respoPhone,
    marketAddress: market?.marketAddress,
    latitude: market?.latitude,
    longitude: market?.longitude,
  }
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- a query of the app
type Query = any
const between = (value: number, from: unknown, to: unknown) =>
  (!from || value >= Number(from)) && (!to || value <= Number(to))
const ageOf = ({ licensedAt }: Car) => dayjs().diff(licensedAt, 'day') / 365
const ORDERS: Record<string, (car: Car) => number> = {
  online_price_cents: (car) => car.onlinePriceCents,
  spike_price: (car) => sales.find(car.id)?.spikePrice ?? 0,
  mileage: (car) => car.mileage,
  car_age: ageOf,
  created_at: (car) => dayjs(car.createdAt).unix(),
}
const BODIES = '微型车 小型车 紧凑型 中型车 中大型 大型车 MPV SUV 跑车 皮卡 微面 电动车 其他'.split(' ')
/** "大型车" and "大型" are one, "中大型" is another. */
const bare = (name: string) => name.replace(/[车型]+$/, '')
const isBody = (car: Car, code: unknown) =>
  car.carType === String(code) || bare(car.carType) === bare(BODIES[Number(code) - 1] ?? '')

/** The cars on shelf that a query means, as the public sees them. Without an order the newest come first. */
export function shopCars(query: Query, pick: (car: Car) => boolean = () => true) {
  const { marketId, cliqueId, brandName, seriesName, carType, transmission, exteriorColorName, stitles } = query
  const merchantId = query.merchantId || query.relationId
  const text = String(stitles ?? '').toLowerCase()
  const found = onShelf().filter(
    (car) =>
      pick(car) &&
      (merchantId
        ? car.relationId === merchantId
        : marketId
          ? car.marketId === marketId
          : !cliqueId || markets.find(car.marketId)?.cliqueId === cliqueId) &&
      (!brandName || car.brandName === brandName) &&
      (!seriesName || car.seriesName === seriesName) &&
      (!carType || isBody(car, carType)) &&
      (!transmission || car.transmission === transmission) &&
      (!exteriorColorName || car.exteriorColorName === exteriorColorName) &&
      (!text || `${car.brandName}${car.seriesName}${car.styleName}`.toLowerCase().includes(text)) &&
      between(car.onlinePriceCents, query.priceBeg, query.priceEnd) &&
      between(ageOf(car), query.caraAgeBeg, query.caraAgeEnd) &&
      between(car.mileage, query.mileageBeg, query.mileageEnd) &&
      between(Number(car.displacement), query.displacementBeg, query.displacementEnd),
  )
  const order = ORDERS[query.orderStr]
  const sign = query.descStr === 'DESC' ? -1 : 1
  return found
    .sort((a, b) => (order ? sign * (order(a) - order(b)) : b.createdAt.localeCompare(a.createdAt)))
    .map(shopCar)
}
export const onSale = ({ id }: Car) => (sales.find(id)?.end ?? 0) + LINGERS > Date.now()

/** What a user says of himself on his business card; the first three roles have filled it in. */
export interface OwnCard {
  userId: string
  realName?: string | null
  signName?: string | null
  mobile?: string | null
  wechatNumber?: string | null
  signContent?: string | null
  headUrl?: string | null
}
export const cards = table<OwnCard>('userId', () => [])
export function cardOf(user: User): OwnCard {
  const filled = ['market', 'group'].includes(user.role)
  return (
    cards.find(user.userId) ??
    cards.add({
      userId: user.userId,
      realName: user.realName,
      mobile: user.mobile,
      headUrl: user.headUrl,
      signName: filled ? '市场总监' : null,
      wechatNumber: filled ? `ly_${user.username}` : null,
      signContent: filled ? '诚信经营，欢迎到场看车。' : null,
    })
  )
}

/** Pages, cars and cards that were shared, as JSON text under their share id. */
export const shares = table<{ shortId: string; shortContent: string }>('shortId', () => [])

/** Services that a market offers beside its own. */
export const services = table('id', () =>
  [
    ['车辆年检', '1', '<h3>车辆年检</h3><p>携带行驶证、交强险保单到 2 号窗口办理。</p><script>alert(1)</script>'],
    ['违章查询', '0', 'https://services.example.com/查询?地区=%E6%B5%99%E6%B1%9F'],
    ['我要卖车', '0', 'https://shop.example.com/pages/market/sellCar/addWisdom/addWisdom'],
    ['二手车保险', '1', '<p>全程代办，<b>当日出单</b>。</p>'],
  ].map(([serviceName = '', outerChain, information]) => ({
    id: hexId('service', serviceName),
    serviceName,
    outerChain,
    information,
    imgUrl: `/host/merchants/${encodeURIComponent(serviceName)}.svg`,
  })),
)
