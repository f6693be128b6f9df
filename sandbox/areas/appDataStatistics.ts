import { carsIn, inStock } from '../figures/common'
import { booked, total } from '../records/ledger'
import { type Ask, refuse, serve } from '../serve'

/** Dates come in apostrophes. */
const dateOf = ({ body }: Ask, form: RegExp) => form.exec(String(body.dateStr))?.[1] ?? refuse('日期格式错误')

serve('/appDataStatistics', {
  'POST getAppCarDataByMonth': (ask) => {
    const month = dateOf(ask, /^'(\d{4}-(?:0[1-9]|1[0-2]))'$/)
    const rows = booked(ask)
    const during = rows.filter(({ day }) => day.startsWith(month))
    const since = rows.filter(({ day }) => day.slice(0, 7) > month)
    const instocknum = inStock(ask).length
    return {
      inventorynum: total(during, 'entered'),
      outnum: total(during, 'left'),
      innum: Math.max(0, instocknum - total(since, 'entered') + total(since, 'left')),
      instocknum,
    }
  },
  'POST getAppCarDataByDay': (ask) => {
    const date = dateOf(ask, /^'(\d{4}-\d{2}-\d{2})'$/)
    return {
      innum: carsIn('0', ask).length,
      reservenum: carsIn('1', ask).length,
      outnum: total(
        booked(ask).filter(({ day }) => day === date),
        'left',
      ),
    }
  },
})
