import type { PledgeChoice, PledgedCar } from '@/api/loans'

import { worth } from '../loanMoney'

/** The cars that are pledged now: released ones are not, and until a change is in force the former ones are. */
export function pledgedNow({ applyStatus, oldApplyCar, yesApplyCar }: PledgeChoice) {
  const cars = applyStatus !== '4' && oldApplyCar ? oldApplyCar : (yesApplyCar ?? [])
  return cars.filter(({ pledgeState }) => pledgeState === '1')
}
/** The merchant's other cars, each once. One without a VIN is told by its id. */
export function candidates(choice: PledgeChoice) {
  const name = ({ vin, id }: PledgedCar) => vin || id
  const known = new Set(pledgedNow(choice).map(name))
  return (choice.noApplyCar ?? []).filter((car) => !known.has(name(car)) && known.add(name(car)))
}

export interface Exchange {
  held: PledgedCar[]
  out: PledgedCar[]
  come: PledgedCar[]
}
export const setAfter = ({ held, out, come }: Exchange) => [...held.filter((car) => !out.includes(car)), ...come]

const ids = (cars: PledgedCar[]) => cars.map(({ id }) => id).join()
const vins = (cars: PledgedCar[]) => cars.map(({ vin }) => vin).join()

/** The same names tell other things: without valuation whole sets of cars, with it only those that are exchanged. */
export function changeBody(exchange: Exchange, isValued: boolean) {
  const { held, out, come } = exchange
  const after = setAfter(exchange)
  return isValued
    ? {
        applyCarId: ids(come),
        applyVin: vins(come),
        applyOldCarId: ids(out),
        applyOldVin: vins(out),
        applyCarIdArr: ids(after),
        applyVinArr: vins(after),
        assessTotalPrice: worth(after),
      }
    : {
        applyCarId: ids(after),
        applyVin: vins(after),
        applyOldCarId: ids(held),
        applyOldVin: vins(held),
        applyReplaceCarId: ids(come),
        applyReplaceVin: vins(come),
        applyBeReplaceCarId: ids(out),
        applyBeReplaceVin: vins(out),
      }
}
