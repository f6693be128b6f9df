import { CARDATAS, type CarRecord } from '@/common/carRecord'
import { storage } from '@/phone/storage'

/** Between the two pages of an entry the car waits in storage, where it outlives the app. */
export function keepDraft(car: CarRecord, first: number | null | undefined) {
  storage.set('car-data', car)
  storage.set('curFirstImg', first ?? '')
}

export const readDraft = () => ({
  car: { ...CARDATAS, ...storage.get<Partial<CarRecord>>('car-data') },
  first: storage.get<number | string>('curFirstImg') || null,
})
