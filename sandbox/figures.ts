import { cars } from './records/cars'
import { type Ask, type Handler, holds, inScope, refuse } from './serve'

// What the answers with figures have in common.

/** The server writes some of its names with this radical in the place of 车. */
export const CAR = '\u2ECB'

/** Figures as records of a name and a number, under the fields that the answer has for them. */
export const named = (nameField: string, valueField: string, figures: Record<string, number>) =>
  Object.entries(figures).map(([name, value]) => ({ [nameField]: name, [valueField]: value }))
export const percent = (part: number, whole: number) => `${whole ? Math.round((part / whole) * 1000) / 10 : 0}%`

/** Only for who may open one of the menu's entries that show these figures. */
export const forMenu =
  (rights: string, handler: Handler): Handler =>
  (ask) =>
    rights.split(' ').some((right) => holds(`statisticsData:${right}`)(ask.user))
      ? handler(ask)
      : refuse('您没有权限进行此操作')

/** The cars in these states that the user may see of the market in question. */
export const carsIn = (states: string, { user, body }: Ask) =>
  cars.rows.filter(
    (car) => states.includes(car.state) && inScope(user, car) && (!body.marketId || car.marketId === body.marketId),
  )
export const inStock = (ask: Ask) => carsIn('0145', ask)
