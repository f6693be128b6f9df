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
