import { spread, sum, TRANSFERS } from '../figures/business'
import { forMenu, named, percent } from '../figures/common'
import { booked, type Entry, groups, total } from '../records/ledger'
import { type Handler, serve } from '../serve'

// Where transferred cars go, and where they come from.
const CITIES = '绍兴市 宁波市 嘉兴市 湖州市 金华市 上海市 苏州市 合肥市 南昌市 成都市 西安市'.split(' ')
const away = ({ transferred }: Entry) => (transferred > 1 ? 1 : 0)
const citiesOf = (count: number) =>
  spread(
    count,
    CITIES.map((city, index) => [city, 30 / (index + 2)]),
  ).filter(([, part]) => part)
const flow =
  (word: string, isAway: (entry: Entry) => number): Handler =>
  (ask) => {
    const rows = booked(ask)
    const gone = sum(rows.map(isAway))
    return {
      info: named('countName', 'countNumber', {
        本月过户: total(rows, ...TRANSFERS),
        [`${word}过户`]: gone,
        [`${word}城市`]: citiesOf(gone).length,
      }),
      monthInfo: groups(rows, ({ day }) => day)
        .sort(([a], [b]) => a.localeCompare(b))
        .map(([dayTime, part]) => ({ dayTime, countNumber: sum(part.map(isAway)) })),
    }
  }
const flowByCity: Handler = (ask) => {
  const gone = sum(booked(ask).map(away))
  const rows = citiesOf(gone).map(([transferCity, countNumber]) => ({
    transferCity,
    countNumber,
    countNumberMix: percent(countNumber, gone),
  }))
  return { info: rows.slice(0, 5), sourceInfo: rows.slice(5) }
}

const flows = (handler: Handler) => forMenu('operation:transferCarSourceFlow', handler)
serve('/transfer', {
  'POST getCarSourceByApp': flows(flow('转出', away)),
  'POST getCarSourceShiftByApp': flows(flow('转入', ({ outside }) => outside)),
  'POST getCarSourceByCity': flows(flowByCity),
})
