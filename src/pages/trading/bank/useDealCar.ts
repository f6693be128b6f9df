import { ref } from 'vue'

import { type Car, getCarInfo } from '@/api/car'
import { useTried } from '@/composables/useNextTry'
import { loading } from '@/frame'
import { resultOf } from '@/server/request'

interface Dealt {
  carId: string | null
  vin: string | null
  brandName: string | null
  seriesName: string | null
  styleName: string | null
  licensePlate: string | null
}

/** The car of a deal, with what its order copies. One that did not arrive is asked for again by `load`. */
export function useDealCar(order: Dealt) {
  const car = ref<Car>()
  const load = useTried(async () => {
    if (!order.carId || car.value) return true
    loading('正在加载...')
    const reply = await getCarInfo({ id: order.carId, renewalInspectionType: null })
    const found = resultOf(reply)
    if (!found) return reply
    car.value = found
    const { vin, brandName, seriesName, styleName, currentPlateNumber } = found
    Object.assign(order, { vin, brandName, seriesName, styleName, licensePlate: currentPlateNumber })
    return true
  })
  void load()
  return { car, load }
}
