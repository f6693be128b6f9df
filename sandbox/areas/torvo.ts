import dayjs from 'dayjs'

import { today } from '../make'
import { merchants } from '../records/merchants'
import { bandOf, gradeBands, ranked, type RatingCycle } from '../records/ratingMarks'
import { type Ask, serve } from '../serve'
import { cyclesOf, marketOf, within } from './grade'

// The older ratings: the same marks under other names.
const gradeNames = (cycle: RatingCycle) => (ask: Ask) =>
  gradeBands[marketOf(ask.params.marketId, ask)]?.[cycle]?.map(({ gradeName }) => gradeName).join(',') ?? null

/** The merchants of one grade in a cycle, named or told by a date in it; without a grade all. */
export function ofGrade(ask: Ask, cycle: RatingCycle, grade: unknown, asked: unknown = today()) {
  const marketId = marketOf(ask.body.marketId, ask)
  const time = dayjs(String(asked))
  const found = cyclesOf(marketId, cycle).find(
    ({ name, start }) => name === asked || (time.isValid() && !start.isAfter(time)),
  )
  const list = found ? ranked(marketId, ...found.span) : []
  const points = new Map(list.map((entry) => [entry.merchantId, entry.plusMinusPoints]))
  const belongs = (merchantId: string) =>
    !grade || bandOf(marketId, cycle, points.get(merchantId)!)?.gradeName === grade
  return {
    list: within(list, belongs).map(({ merchantId, merchantName, plusMinusPoints, rank }) => ({
      merchantId,
      merchantName,
      // Some never sent theirs.
      logoImgUrl: rank % 4 ? merchants.find(merchantId)?.logoImgUrl : null,
      rankNumber: rank,
      quarterPoints: plusMinusPoints,
    })),
  }
}

serve('/torvo', {
  'GET isGradeMonth/:marketId': gradeNames('0'),
  'GET isGradeQuarter/:marketId': gradeNames('1'),
  'POST historyMonthRank': (ask) => ofGrade(ask, '0', ask.body.monthGrade, ask.body.dateInfo ?? ''),
  'POST historyQuarterRank': (ask) => ofGrade(ask, '1', ask.body.quarterGrade, ask.body.dateMonthInfo ?? ''),
})
