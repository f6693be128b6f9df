import { ref } from 'vue'

import type { Car } from '@/api/car'
import { getCarInfos } from '@/shared/car/carInfo'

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
  async function load() {
    if (!order.carId || car.value) return
    const found = await getCarInfos(order.carId)
    if (!found) return
    car.value = found
    const { vin, brandName, seriesName, styleName, currentPlateNumber } = found
    Object.assign(order, { vin, brandName, seriesName, styleName, licensePlate: currentPlateNumber })
  }
  void load()
  return { car, load }
}
