import type { Car } from './cars'

type Text = string | null
/** A car at the outside portal: channel, the market's review, the portal's state, why it was rejected. */
type AtPortal = readonly [channel: '1' | '2', review: Text, state: Text, reason?: string]
const AT_PORTAL: AtPortal[] = [
  ['1', '0', null],
  ['1', '1', '3'],
  ['1', '1', '1'],
  ['1', '2', null, '照片不清晰，请重新上传'],
  ['1', '3', '4', '图片含有水印'],
  ['1', '1', '2'],
  ['1', '1', '5'],
  ['1', '1', '7'],
  ['2', '1', '1'],
  ['2', '1', '3'],
  ['2', '3', '4', '报价与车况不符'],
  ['2', '1', '5'],
]
/** At the second-hand market: the market's review, the state there, why it was rejected. */
type SecondHand = readonly [review: string, state: Text, reason?: string]
const SECOND_HAND: SecondHand[] = [
  ['0', null],
  ['0', null],
  ['1', '0'],
  ['1', '1'],
  ['1', '99'],
  ['1', '-1'],
  ['1', '-2'],
  ['1', '-11'],
  ['1', '5'],
  ['2', null, '车辆信息不完整'],
]

/** The last cars on shelf of the first merchant of a market; tests take the first ones. */
function picked<T>(cars: Car[], seeds: readonly T[], skip: number) {
  const own = new Map<string, Car[]>()
  const first = new Map<string, string>()
  for (const car of cars) {
    if (!first.has(car.marketId)) first.set(car.marketId, car.merchantId)
    if (first.get(car.marketId) === car.merchantId && car.state === '1' && car.isCarType === '1')
      own.set(car.marketId, [...(own.get(car.marketId) ?? []), car])
  }
  return [...own.values()].flatMap((rows) => {
    const free = rows
      .slice(Math.ceil(rows.length / 3))
      .reverse()
      .slice(skip)
    return seeds.slice(0, free.length).map((seed, index) => [free[index]!, seed] as const)
  })
}
export const atPortal = (cars: Car[]) => picked(cars, AT_PORTAL, 0)
export const secondHand = (cars: Car[]) => picked(cars, SECOND_HAND, 2)

export const secondHandId = (car: Car) => `XY${car.id.slice(0, 16)}`
/** What the stock knows of its cars elsewhere. */
export function withOutside(cars: Car[]) {
  for (const [car, [, , state]] of atPortal(cars))
    if (state === '1') Object.assign(car, { autohomeCarId: `AH${car.id.slice(0, 8)}`, carSynchroState: '3' })
  for (const [car, [review, state]] of secondHand(cars))
    if (review === '0' || state === '0') car.xianYuId = secondHandId(car)
  // What the portal wants to know and the record lacks.
  const shelf = cars.filter(({ merchantId, state }) => merchantId === cars[0]?.merchantId && state === '1')
  const gap = shelf[Math.ceil(shelf.length / 3)]
  if (gap) Object.assign(gap, { transferNum: null, validateDate: '', exteriorColorName: '其他' })
  return cars
}
