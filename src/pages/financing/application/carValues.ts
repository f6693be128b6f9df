import { reactive } from 'vue'

import type { FreeCar } from '@/api/loans'
import { chooseRow } from '@/composables/asks'
import { toast, useStillOpen } from '@/frame'

import { lower, maximum, sum } from '../loanMoney'
import { ask300, askJzg, type Offer } from '../valuation'

export type Platform = '0' | '1'
export const PLATFORMS = { 0: '车300', 1: '精真估' } as const
interface Value {
  price?: Offer['price']
  busy?: boolean
}

/** What the platforms of a market say of cars. Each is asked once for a car, and again only if it had no price. */
export function useCarValues(market: () => { platforms: Platform[]; marketId?: string | null; share?: string | null }) {
  const values = reactive<Record<string, Partial<Record<Platform, Value>>>>({})
  const of = ({ id }: FreeCar) => (values[id] ??= {})
  const priceOf = (car: FreeCar) => lower(values[car.id]?.[0]?.price, values[car.id]?.[1]?.price)

  const isStillOpen = useStillOpen()
  let choice: Promise<unknown> = Promise.resolve()
  /** One question after the other, so that each answer belongs to its car. */
  function choose({ vin }: FreeCar, offers: Offer[]) {
    const rows = offers.map((offer) => ({
      lable: offer.name,
      rightLable: `车商收车价：${offer.price ?? '-'}万元`,
      offer,
    }))
    const chosen = choice.then(() =>
      isStillOpen() ? chooseRow(`车辆估价 ${vin?.slice(-6) ?? ''}`, rows, { none: '请选择评估车辆' }) : undefined,
    )
    choice = chosen
    return chosen.then((row) => row?.offer)
  }

  async function ask(car: FreeCar, platform: Platform) {
    const known = of(car)[platform]
    if (known?.price || known?.busy) return
    of(car)[platform] = { busy: true }
    const { marketId } = market()
    const { offers, message } = await (platform === '0' ? ask300 : askJzg)(car, marketId)
    if (message) toast(message)
    const offer = offers.length > 1 ? await choose(car, offers) : offers[0]
    of(car)[platform] = { price: offer?.price }
  }

  return {
    value: (car: FreeCar) => void market().platforms.map((platform) => ask(car, platform)),
    /** The lower one; 0 while there is none. */
    priceOf,
    textOf(car: FreeCar, platform: Platform) {
      const value = values[car.id]?.[platform]
      if (!value) return
      return value.price ? `二手车估价：${value.price}万` : value.busy ? '估价中...' : '暂无估价'
    },
    /** Nobody gives a price for it. */
    isWorthless: (car: FreeCar) =>
      market().platforms.every((platform) => {
        const value = values[car.id]?.[platform]
        return value && !value.busy && !value.price
      }),
    /** The most that is lent on these cars. */
    most: (cars: FreeCar[]) => maximum(sum(cars.map(priceOf)), market().share),
  }
}
export type CarValues = ReturnType<typeof useCarValues>
