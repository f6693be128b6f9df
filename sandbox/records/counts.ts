import type { CountedCar } from '@/api/inventory'

import { daysAgo, today } from '../make'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { contractAreas, merchantsOf } from './merchants'
import { exits } from './temporaryCars'

/** When a car was last counted, and what was remarked. */
interface Count {
  carId: string
  inventoryDate: string | null
  inventoryInfo: string | null
}
export const counts = table<Count>('carId', () =>
  cars.rows
    .filter(({ merchantId, state }) => merchantId === merchantsOf('671')[2]?.merchantId && !/[23]/.test(state))
    .slice(0, 3)
    .map(({ id }) => ({ carId: id, inventoryDate: daysAgo(1, 16), inventoryInfo: null })),
)
export const countOf = (carId: string) =>
  counts.find(carId) ?? counts.add({ carId, inventoryDate: null, inventoryInfo: null })
export const isCounted = ({ id }: Car) => !!counts.find(id)?.inventoryDate?.startsWith(today())

const COLOURS = ['#FD5530', '#2F5BEA', '#00A37A', '#7048E8']
/** Where cars stand; one area is empty. */
export const areasOf = (marketId: unknown) => {
  const rented = contractAreas.rows.filter((area) => area.marketId === marketId)
  const all = rented.map(({ areaId, areaName }) => ({ areaId, areaName }))
  return [...all, ...(marketId === '671' ? [{ areaId: 'free', areaName: '备用区' }] : [])].map((area, index) => ({
    ...area,
    areaColour: COLOURS[index % COLOURS.length]!,
  }))
}

/** The cars that should be there. */
export const stockFor = ({ relationId, areaId, marketId }: Record<string, unknown>) =>
  cars.rows.filter(
    (car) =>
      !/[23]/.test(car.state) &&
      car.marketId === marketId &&
      (areaId ? car.bindAreaId === areaId : car.merchantId === relationId),
  )

export function countedCar(car: Car): CountedCar {
  const { id, coverUrl, seriesName, styleName, vin, rFid } = car
  const exit = exits.rows.find(
    ({ carId, auditStatus, inOutState }) => carId === id && auditStatus === '1' && inOutState === '1',
  )
  return {
    id,
    coverUrl,
    seriesName,
    styleName,
    vin,
    rFid,
    frozenStatus: car.frozenStatus === '1' ? '已冻结' : '正常',
    expectOutDate: exit?.expectOutDate ?? null,
    estimateBackDate: exit?.estimateBackDate ?? null,
    inventoryInfo: counts.find(id)?.inventoryInfo ?? null,
  }
}
