import { shallowRef } from 'vue'

import { getCarInfo } from '@/api/car'
import type { OfferedCar } from '@/api/wholesale'
import { useRecord } from '@/composables/useRecord'
import { certificationResult } from '@/shared/inspection/certification'

interface Settings {
  onShow?: boolean
  /** Runs with the first record that comes. */
  first?: (car: OfferedCar) => void
  /** Runs with each. */
  then?: (car: OfferedCar) => void
}

/** One car as an offer, with the outcome of its inspection by the market. */
export function useOffer(id: string, { onShow, first, then }: Settings = {}) {
  const summary = shallowRef<Awaited<ReturnType<typeof certificationResult>>>()
  let seen = false
  const detail = useRecord<OfferedCar>(() => getCarInfo({ id }), {
    onShow,
    then(car) {
      if (!seen) first?.(car)
      seen = true
      then?.(car)
      const { testingCompany, orderSn, firstTesting } = car
      if (testingCompany === '1' && orderSn?.trim() && ['2', '3'].includes(firstTesting ?? ''))
        void certificationResult(orderSn).then((result) => (summary.value = result))
    },
  })
  return { detail, summary }
}
