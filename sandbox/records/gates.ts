import { refuse } from '../ask'
import { hexId, newId, now } from '../make'
import { table } from '../tables'
import type { Car } from './cars'
import { markets } from './markets'

export interface Gate {
  id: string
  marketId: string
  inOutName: string
  /** "0" of the inner area, "1" of the market. */
  kind: string
  /** "0" leads in, "1" out. */
  isInOut: string
}
const GATES = [
  ['东门入口', '1', '0'],
  ['东门出口', '1', '1'],
  ['展区入口', '0', '0'],
  ['展区出口', '0', '1'],
] as const
export const gates = table<Gate>('id', () =>
  markets.rows.flatMap(({ marketId }) =>
    GATES.map(([inOutName, kind, isInOut]) => ({
      id: hexId('gate', marketId, inOutName),
      marketId,
      inOutName,
      kind,
      isInOut,
    })),
  ),
)

/** A line of the gate log. */
export interface Passage {
  id: string
  carId: string
  marketId: string
  marketName: string
  plateNumber: string
  rfid: string | null
  carImage: string
  /** Whose the car is; "1" of the stock. */
  carState: string
  /** "1" into the market, "2" out of it, "3" into the area, "4" out of it. */
  status: string
  inOutTime: string
  inOutName: string
  /** Who opened: "0" a reader, "1" the gate itself, "2" a code, "3" the system. */
  isAuto: string
}
export const passages = table<Passage>('id', () => [])

/** Is the car on the side of the gate from which it leads? */
export const mayPass = (car: Car, { marketId, kind, isInOut }: Gate) =>
  car.marketId === marketId && (kind === '1' ? car.inOutState : car.inOutAreaState) !== isInOut

/** Lets a car through, in or out as the gate leads, and logs it. Whoever opens a gate does it here. */
export function passGate(car: Car, gate: Gate, isAuto = '1') {
  const { kind, isInOut, inOutName } = gate
  if (car.marketId !== gate.marketId) refuse('车辆不属于该市场')
  if (!mayPass(car, gate)) refuse(isInOut === '0' ? '车辆已入场' : '车辆已出场')
  if (isInOut === '1' && car.frozenStatus === '1') refuse('冻结车辆禁止出场')
  const inOutTime = now()
  if (kind === '1') Object.assign(car, { inOutState: isInOut, inOutTime })
  // Who leaves the market has left its area too.
  if (kind === '0' || isInOut === '1') Object.assign(car, { inOutAreaState: isInOut, inOutAreaTime: inOutTime })
  return passages.add({
    id: newId(),
    carId: car.id,
    marketId: car.marketId,
    marketName: car.marketName,
    plateNumber: car.currentPlateNumber,
    rfid: car.rFid,
    carImage: car.sharePath,
    carState: '1',
    status: String((kind === '1' ? 1 : 3) + Number(isInOut)),
    inOutTime,
    inOutName,
    isAuto,
  })
}
