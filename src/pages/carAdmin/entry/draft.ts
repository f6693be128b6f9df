import { CARDATAS, type CarRecord } from '@/common/carRecord'
import { storage } from '@/phone/storage'

/** Between the two pages of an entry the car waits in storage, where it outlives the app. */
export function keepDraft(car: object, first?: number | null) {
  storage.set('draftOf', storage.get('userId'))
  storage.set('car-data', car)
  storage.set('curFirstImg', first ?? '')
}

export const readDraft = () => ({
  car: { ...CARDATAS, ...storage.get<CarRecord>('car-data') },
  first: storage.get<number | string>('curFirstImg') || null,
})
