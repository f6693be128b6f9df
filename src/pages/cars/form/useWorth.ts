import { computed, onScopeDispose, shallowRef, watch } from 'vue'

import type { Car } from '@/api/car'
import type { PriceBand } from '@/api/jzg'
import { verifyFunc } from '@/common/checks'
import { ageDate, suggestedPrice } from '@/shared/car/suggestedPrice'

import type { CarRecord } from './carRecord'

const PAUSE = 800

/** What an outside service holds the car to be worth, once it is known well enough. */
export function useWorth(record: CarRecord, isOpen: () => boolean) {
  const band = shallowRef<PriceBand | null>()
  const car = record as unknown as Car
  const key = computed(() => {
    const facts = [ageDate(car), car.mileage, car.vin?.length === 17, car.vin, car.marketId, car.styleId]
    return isOpen() && !facts.some(verifyFunc) ? facts.join() : ''
  })
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  async function read(asked: string) {
    const valuation = await suggestedPrice(car, ageDate(car))
    if (asked === key.value) band.value = valuation?.b2CPrices?.b
  }
  // The mileage is typed digit by digit.
  watch(
    key,
    (asked) => {
      band.value = undefined
      clearTimeout(timer)
      if (asked) timer = setTimeout(() => void read(asked), PAUSE)
    },
    { immediate: true },
  )
  return computed(() => (band.value ? `参考价 ${band.value.low}-${band.value.up}万元` : undefined))
}
