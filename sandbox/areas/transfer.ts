import { TRANSFERS } from '../figures/business'
import { forMenu, named, percent } from '../figures/common'
import { booked, daysOfMonth, type Entry, groups, total } from '../records/ledger'
import { type Handler, serve } from '../serve'

// Where transferred cars go, and where they come from.
const flow =
  (word: string, field: 'away' | 'arrived'): Handler =>
  (ask) => {
    const rows = booked(ask)
    return {
      info: named('countName', 'countNumber', {
        本月过户: total(rows, ...TRANSFERS),
        [`${word}过户`]: total(rows, field),
        [`${word}城市`]: cities(rows.filter((entry) => entry[field])).length,
      }),
      monthInfo: daysOfMonth(rows, 'dayTime', { countNumber: field }),
    }
  }
const cities = (rows: Entry[]) => groups(rows, ({ city }) => city)

const flowByCity: Handler = (ask) => {
  const gone = booked(ask).filter(({ away }) => away)
  const rows = cities(gone)
    .map(([transferCity, part]) => ({
      transferCity,
      countNumber: part.length,
      countNumberMix: percent(part.length, gone.length),
    }))
    .sort((a, b) => b.countNumber - a.countNumber)
  return { info: rows.slice(0, 5), sourceInfo: rows.slice(5) }
}

const flows = (handler: Handler) => forMenu('operation:transferCarSourceFlow', handler)
serve('/transfer', {
  'POST getCarSourceByApp': flows(flow('转出', 'away')),
  'POST getCarSourceShiftByApp': flows(flow('转入', 'arrived')),
  'POST getCarSourceByCity': flows(flowByCity),
})
