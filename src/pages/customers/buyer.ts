import { DEMAND_RECORDS } from '@/api/customers'
import { storage } from '@/phone/storage'
import { me } from '@/session/me'

import { demandOf, DEMANDS } from './demands'
import type { Draft } from './rows'

/** Between its two steps the entry waits where a car's does, until another account signs in. */
export function keepBuyer(entry: Draft) {
  storage.set('draftOf', me.userId)
  storage.set('car-data', entry)
}
export const readBuyer = () => storage.get<Draft>('car-data')!

/** The series as the server keeps them: their names alone, without their models. */
export const seriesText = (cars: Draft['customerCars'] = []) => cars.map(({ carsName }) => carsName).join()

/** A buyer as the server takes him; `off` stands for what is switched off. */
export const buyerBody = ({ customerCars, ...buyer }: Draft, off?: null) => ({
  ...buyer,
  intendedSeries: seriesText(customerCars),
  ...Object.fromEntries(DEMANDS.map(({ flag }) => [DEMAND_RECORDS[flag], demandOf(buyer, flag) ?? off])),
})
