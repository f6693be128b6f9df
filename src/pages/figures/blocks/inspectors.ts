/*
 * Shows how much each inspector did in a month, for markets and for dealers. The answer's named
 * figures become tiles, its daily rows become a chart with one line per inspector, and its
 * per-person totals become a table.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { average, cells, days, named } from '../readers'
import type { Answer, Line, Part, StatBlock } from '../statBlock'

/** New inspections by day, a line for each inspector who made any. */
function trend(list: Answer[string], month?: string): Part {
  // Takes a missing list, a single row or an array alike. Rows without a name or with a count that
  // is not above 0 go, so an idle inspector gets no line.
  const rows = [list ?? []].flat().filter(({ fullName, testNumber }) => fullName && Number(testNumber) > 0)
  // The set keeps the order in which names first appear, and so the order of the lines.
  const names = [...new Set(rows.map(({ fullName }) => String(fullName)))]
  const ofName = (name: string) =>
    days(
      rows.filter(({ fullName }) => fullName === name),
      'soldDate',
      [[name, 'testNumber', '辆']],
      month,
    )
  // The empty call supplies the chart's frame for the month, which stays even when there are no
  // lines.
  return { ...days([], 'soldDate', [], month), lines: names.flatMap((name): Line[] => ofName(name).lines) }
}

const block = (ask: StatBlock['ask']): StatBlock => ({
  period: 'month',
  ask,
  // The chart wants only the month: a startTime of 2024-05-01 is cut to 2024-05.
  view: (r, q) => {
    const figure = named(r.info, 'fullName', 'testNumber')
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '检测师', value: figure('检测师') },
          { name: '检测量', value: figure('检测量') },
          { name: '日平均检测', value: average(figure('检测量'), figure('检测天数')), digits: 1 },
        ],
      },
      { title: '新增检测', ...trend(r.isTestingNew, q.startTime?.slice(0, 7)) },
      {
        title: '检测师明细',
        kind: 'table',
        head: ['检测师', '检测量', '认证车', '事故车'],
        rows: cells(r.isTestingNameInfo, 'fullName', 'testNumber', 'testAuthNumber', 'testNotAuthNumber'),
      },
    ]
  },
})

export const detectorStatics = block(market.isTestingName)
export const detectorStaticsDetector = block(dealer.isTestingName)
