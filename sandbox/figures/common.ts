import { LIST_TYPES } from '@/shared/car/carCodes'

import { dice } from '../make'
import { cars } from '../records/cars'
import { areaNames } from '../records/ledger'
import { markets } from '../records/markets'
import { type ContractArea, contractAreas } from '../records/merchants'
import { type Ask, type Handler, holds, inScope, refuse } from '../serve'

// What the answers with figures have in common.

/** The server writes some of its names with this radical in the place of 车. */
export const CAR = '\u2ECB'

/** Figures as records of a name and a number, under the fields that the answer has for them. */
export const named = (nameField: string, valueField: string, figures: Record<string, number>) =>
  Object.entries(figures).map(([name, value]) => ({ [nameField]: name, [valueField]: value }))
export const wan = (yuan: number) => Math.round(yuan / 1000) / 10
export const percent = (part: number, whole: number) => `${whole ? Math.round((part / whole) * 1000) / 10 : 0}%`

/** Only for who may open one of the menu's entries that show these figures. */
export const forMenu =
  (rights: string, handler: Handler): Handler =>
  (ask) =>
    rights.split(' ').some((right) => holds(`statisticsData:${right}`)(ask.user))
      ? handler(ask)
      : refuse('您没有权限进行此操作')

/** The cars in these states that the user may see of the market in question. */
export const carsIn = (states: string, { user, body }: Ask, of = cars.rows) =>
  of.filter(
    (car) => states.includes(car.state) && inScope(user, car) && (!body.marketId || car.marketId === body.marketId),
  )
/** What lists call "在库". */
export const IN_STOCK = LIST_TYPES.zaiku!.states
export const inStock = (ask: Ask) => carsIn(IN_STOCK, ask)

const rentals = (areas: ContractArea[]) => areas.reduce((sum, { rentalsNumber }) => sum + rentalsNumber, 0)
/** How many parking spaces the merchant rents. */
export const spacesOf = (merchantId: unknown) =>
  rentals(contractAreas.rows.filter((area) => area.merchantId === merchantId))
const areasOf = (marketId: string) =>
  areaNames(marketId).map((areaName) => {
    const rented = contractAreas.rows.filter((area) => area.marketId === marketId && area.areaName === areaName)
    const rentalsNumber = rentals(rented)
    return { areaName, carNumber: rentalsNumber + dice(`free ${marketId} ${areaName}`).number(6, 24), rentalsNumber }
  })
/** How many parking spaces a market has. */
export const spacesIn = (marketId: string) => areasOf(marketId).reduce((all, { carNumber }) => all + carNumber, 0)
/** The parking spaces of a market, or of all that the user sees, by area: 25 areas in the largest market. */
export function parkingSpaces({ user, body }: Ask) {
  const areas = markets.rows
    .filter((market) => inScope(user, market) && (!body.marketId || market.marketId === body.marketId))
    .flatMap(({ marketId }) => areasOf(marketId))
  const sum = (field: 'carNumber' | 'rentalsNumber') => areas.reduce((all, area) => all + area[field], 0)
  const [carNumber, rentalsNumber] = [sum('carNumber'), sum('rentalsNumber')]
  return {
    info: { carNumber, rentalsNumber, leaseRate: percent(rentalsNumber, carNumber) },
    areaInfo: areas.map((area, index) => ({
      ...area,
      // The rate of one area never came in.
      leaseRate: index === 8 ? null : percent(area.rentalsNumber, area.carNumber),
    })),
  }
}
