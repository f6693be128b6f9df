import type { Car } from './cars'
import { portalCars, withdraw } from './portal'
import { isLive, secondHandCars, takeDown } from './secondHand'

/** A car that is deleted, or somebody else's from now on, is taken down wherever it stands outside. */
export function endAdverts(car: Car) {
  portalCars.rows.filter(({ carId }) => carId === car.id).forEach(withdraw)
  secondHandCars.rows.filter((record) => record.carId === car.id && isLive(record)).forEach(takeDown)
  Object.assign(car, { carSynchroState: null, autohomeCarId: null, xianYuId: null })
}
