import { inStock } from '../figures/common'
import { type Car, cars } from '../records/cars'
import { type Ask, inScope, refuse, serve } from '../serve'

/** Dates come in apostrophes. */
const dateOf = ({ body }: Ask, form: RegExp) => form.exec(String(body.dateStr))?.[1] ?? refuse('日期格式错误')
const counter = ({ user }: Ask) => {
  const own = cars.rows.filter((car) => inScope(user, car))
  return (test: (car: Car) => unknown) => own.filter(test).length
}

serve('/appDataStatistics', {
  'POST getAppCarDataByMonth': (ask) => {
    const month = dateOf(ask, /^'(\d{4}-(?:0[1-9]|1[0-2]))'$/)
    const count = counter(ask)
    const monthOf = (time: string | null) => time?.slice(0, 7) ?? ''
    return {
      inventorynum: count((car) => monthOf(car.createdAt) === month),
      outnum: count((car) => monthOf(car.stockOutAliasAt) === month),
      innum: count((car) => monthOf(car.createdAt) <= month && !(monthOf(car.stockOutAliasAt || '9999-99') <= month)),
      instocknum: inStock(ask).length,
    }
  },
  'POST getAppCarDataByDay': (ask) => {
    const day = dateOf(ask, /^'(\d{4}-\d{2}-\d{2})'$/)
    const count = counter(ask)
    return {
      innum: count(({ state }) => state === '0'),
      reservenum: count(({ state }) => state === '1'),
      outnum: count((car) => car.stockOutAliasAt?.startsWith(day)),
    }
  },
})
