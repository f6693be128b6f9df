import { onScopeDispose } from 'vue'

import { type Car, type CarQuery, getAllCars } from '@/api/car'
import { chooseRow } from '@/composables/asks'
import type { Wait } from '@/composables/useForm'
import { loading, toast } from '@/frame'
import { carNameFun } from '@/shared/car/carRules'

export const NO_CAR = {
  vin: '',
  carId: '',
  brandName: '',
  seriesName: '',
  styleName: '',
  licensePlate: '',
  merchantId: '',
  merchantName: '',
  inOutState: '',
  inOutTime: '',
  inOutAreaState: '',
  inOutAreaTime: '',
}
type Searched = typeof NO_CAR & { marketId: string; /** What stands in the field. */ typed: string }

const fieldsOf = (car: Car) => {
  const { vin, id, currentPlateNumber, relationId } = car
  const { brandName, seriesName, styleName, merchantName, inOutState, inOutTime, inOutAreaState, inOutAreaTime } = car
  const fields = {
    vin,
    carId: id,
    licensePlate: currentPlateNumber,
    merchantId: relationId,
    merchantName,
    brandName,
    seriesName,
    styleName,
    inOutState,
    inOutTime,
    inOutAreaState,
    inOutAreaTime,
  }
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, value ?? ''])) as typeof NO_CAR
}

/** Rest after the last key before a full number is looked up. */
const PAUSE = 1000

/**
 * Finds the car in stock by what is typed. The record takes a car as a whole, and only once it is found: until then
 * the former one stands, and the form waits.
 */
export function useCarSearch(record: Searched, wait: Wait) {
  let turn = 0
  let begin = () => {}
  let timer: ReturnType<typeof setTimeout> | undefined
  const take = (car: typeof NO_CAR, typed = car.vin) => void Object.assign(record, car, { typed })

  async function find(text: string, mine: number) {
    // A second miss leaves an empty field.
    const missed = () => take(NO_CAR, record.carId ? '' : text)
    loading()
    const query = { marketId: record.marketId, vin: text, pageNum: 1, pageSize: 10 }
    const reply = await getAllCars(query as CarQuery & typeof query)
    if (mine !== turn) return
    const cars = reply?.result?.list ?? []
    if (reply?.code !== 200 || !cars.length) {
      if (reply) toast(reply.code === 200 ? '没有找到该车架号的车辆信息' : reply.message)
      return missed()
    }
    if (cars.length === 1) return take(fieldsOf(cars[0]!))
    const rows = cars.map((car, index) => ({
      lable: [car.vin, car.currentPlateNumber, carNameFun(car), car.merchantName].filter(Boolean).join('，'),
      checked: !index,
      car,
    }))
    // The form can be sent meanwhile: nothing is taken before the user has chosen.
    void chooseRow('选择车辆', rows).then((row) => {
      if (mine !== turn) return
      if (row) take(fieldsOf(row.car))
      else if (record.carId) record.typed = record.vin
    })
  }

  function stop() {
    turn++
    clearTimeout(timer)
    begin()
  }
  onScopeDispose(stop)

  return {
    type(text: string) {
      stop()
      if (!text) return take(NO_CAR)
      record.typed = text
      const { typed, carId } = record
      if (carId ? typed === record.vin : typed.length !== 6) return
      if (!record.marketId) return toast('请先选择市场')
      const mine = turn
      const pause = new Promise<void>((resolve) => {
        begin = resolve
        timer = setTimeout(resolve, carId ? PAUSE : 0)
      })
      void wait(pause.then(() => (mine === turn ? find(typed, mine) : undefined)))
    },
    /** The car belongs to another market. */
    drop() {
      stop()
      take(NO_CAR)
    },
  }
}
