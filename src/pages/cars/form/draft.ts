import { storage } from '@/phone/storage'
import { me } from '@/session/me'

import { CARDATAS, type CarRecord } from './carRecord'

/** Between the two pages of an entry the car waits in storage, where it outlives the app. */
export function keepDraft(car: object, first?: number | null) {
  storage.set('draftOf', me.userId)
  storage.set('car-data', car)
  storage.set('curFirstImg', first ?? '')
}

/** `blank` stands for what is missing: of a stored car nothing may be made up. */
export const readDraft = (blank: Partial<CarRecord> = CARDATAS) => ({
  car: { ...blank, ...storage.get<CarRecord>('car-data') } as CarRecord,
  first: storage.get<number | string>('curFirstImg') || null,
})

/** The VIN of a new car that was begun and not sent; edits wait in the same place. */
const BEGUN = 'newCar'
export function keepNewCar(car: CarRecord, first?: number | null) {
  keepDraft(car, first)
  storage.set(BEGUN, car.vin)
}
/** The new car that this account has begun, perhaps before the system ended the app. */
export function readNewCar() {
  const draft = readDraft()
  const { id, vin } = draft.car
  return vin && !id && vin === storage.get(BEGUN) ? draft : undefined
}
export const dropNewCar = () => storage.remove(BEGUN)
