import { type Car, cars } from './cars'

/** What the two valuation platforms know of a car, in ten thousand yuan. */
export interface Known {
  /** The first one goes by VIN, or by the month of registration, which several models may fit. */
  byVin?: number
  models?: number[]
  refusal?: string
  /** The second one. */
  jzg?: number
}

const round = (price: number) => Math.round(price * 100) / 100
/** The first cars in stock of each merchant show every kind of answer. */
const KINDS: ((price: number) => Known)[] = [
  (price) => ({ byVin: price, jzg: round(price * 0.97) }),
  (price) => ({ models: [price], jzg: round(price * 1.03) }),
  (price) => ({ models: [price, round(price * 1.1), round(price * 0.9)], jzg: price }),
  () => ({ byVin: 12, jzg: 12.5 }),
  (price) => ({ models: [], jzg: price }),
  (price) => ({ refusal: '车300服务繁忙，请稍后再试', jzg: price }),
  () => ({ models: [] }),
]

const inStock = ({ state }: Car) => state === '0' || state === '1'
export function knownOf(vin: unknown): Known {
  const car = cars.rows.find((one) => one.vin === vin)
  if (!car) return { models: [] }
  const place = cars.rows.filter((one) => one.relationId === car.relationId && inStock(one)).indexOf(car)
  const price = round(car.onlinePriceCents * 0.9)
  return (KINDS[place] ?? KINDS[0]!)(price)
}

/** Every price that one of the platforms gives for the car. */
export function pricesOf(vin: unknown, platforms = '0,1') {
  const { byVin, models = [], jzg } = knownOf(vin)
  return {
    first: platforms.includes('0') ? [byVin, ...models].filter((price) => price !== undefined) : [],
    second: platforms.includes('1') && jzg !== undefined ? [jzg] : [],
  }
}
