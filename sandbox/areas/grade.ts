import dayjs, { type Dayjs } from 'dayjs'

import { presentPeriod } from '@/shared/rating/assessments'

import { TIME } from '../make'
import { booked, groups, total } from '../records/ledger'
import { merchants } from '../records/merchants'
import { gradeBands, type Ranked, ranked, type RatingCycle, ratingMarks } from '../records/ratingMarks'
import { type User } from '../records/users'
import { type Ask, inScope, refuse, serve } from '../serve'

export const MONTHS: Record<RatingCycle, number> = { 0: 1, 1: 3, 2: 12 }

/** The cycles in which a market was rated, the present one first, by their names. */
export function cyclesOf(marketId: string, cycle: RatingCycle) {
  const marks = ratingMarks.rows.filter((mark) => mark.marketId === marketId)
  const oldest = marks.reduce((first, { gradeTime }) => (gradeTime < first ? gradeTime : first), '9')
  const cycles: { name: string; start: Dayjs; span: [from: string, to: string] }[] = []
  const month = dayjs().startOf('month')
  let start = month.subtract(month.month() % MONTHS[cycle], 'month')
  while (start.add(MONTHS[cycle], 'month').format(TIME) > oldest) {
    const end = start.add(MONTHS[cycle], 'month').subtract(1, 'second')
    const name = presentPeriod(String(Number(cycle) + 1), start.toDate())
    cycles.push({ name, start, span: [start.format(TIME), end.format(TIME)] })
    start = start.subtract(MONTHS[cycle], 'month')
  }
  return cycles
}

/** By transfers or by inspections; their number stands in the place of the points. */
function rankedBy(count: 'transferred' | 'tested', marketId: string, [startTime, endTime]: [string, string]): Ranked[] {
  const everything = { user: { role: 'admine' } as User, body: { marketId, startTime, endTime } } as Ask
  return groups(booked(everything), ({ merchantId }) => merchantId)
    .flatMap(([merchantId, entries]) => {
      const merchantName = merchants.find(merchantId)?.merchantName
      return merchantName ? [{ merchantId, merchantName, plusMinusPoints: total(entries, count) }] : []
    })
    .sort((a, b) => b.plusMinusPoints - a.plusMinusPoints)
    .map((entry, index) => ({ ...entry, rank: index + 1 }))
}
function rankedByKind(ranking: unknown, marketId: string, span: [string, string]) {
  if (ranking === '1') return rankedBy('transferred', marketId, span)
  return ranking === '2' ? rankedBy('tested', marketId, span) : ranked(marketId, ...span)
}

/** Each grade counts its own places. */
export const within = (list: Ranked[], belongs: (merchantId: string) => boolean) =>
  list.filter(({ merchantId }) => belongs(merchantId)).map((entry, index) => ({ ...entry, rank: index + 1 }))

export function marketOf(marketId: unknown, { user }: Ask): string {
  if (!marketId) refuse('请选择车市')
  return inScope(user, { marketId }) ? String(marketId) : refuse('您没有权限查看该车市')
}

serve('/app/grade', {
  'POST merchantEvaluationAndRankingByMarketId': (ask) => gradeBands[marketOf(ask.body.marketId, ask)] ?? {},
  'POST selectMerchantAssessmentRanking': (ask) => {
    const { body } = ask
    const marketId = marketOf(body.marketId, ask)
    const span: [string, string] = [body.startTime, body.endTime]
    const points = new Map(ranked(marketId, ...span).map((entry) => [entry.merchantId, entry.plusMinusPoints]))
    const [from, to] = [body.minNumber ?? -Infinity, body.maxNumber ?? Infinity]
    const belongs = (merchantId: string) => {
      const own = points.get(merchantId)
      return own !== undefined && own >= from && own < to
    }
    return within(rankedByKind(body.ranking, marketId, span), belongs)
  },
  'POST selectMerchantHistoricalRanking': (ask) => {
    const marketId = marketOf(ask.body.marketId, ask)
    const merchant = merchants.find(ask.body.merchantId)
    if (!merchant || !inScope(ask.user, merchant)) refuse('车商不存在')
    const past = (cycle: RatingCycle) =>
      gradeBands[marketId]?.[cycle] &&
      cyclesOf(marketId, cycle)
        .slice(1)
        .flatMap(({ name, span }) => {
          const place = ranked(marketId, ...span).find(({ merchantId }) => merchantId === merchant.merchantId)
          return place ? [{ ratingCycle: name, merchantRank: place.rank }] : []
        })
    return { month: past('0'), quarterList: past('1'), yearList: past('2') }
  },
  // Without a cycle the present month.
  'POST selectMerchantHistoricalRankingByRatingCycle': (ask) => {
    const { marketId, ranking, cycleType, ratingCycle } = ask.body
    const cycles = cyclesOf(marketOf(marketId, ask), (cycleType ?? '0') as RatingCycle)
    const cycle = ratingCycle ? cycles.find(({ name }) => name === ratingCycle) : cycles[0]
    return cycle ? rankedByKind(ranking, marketId, cycle.span) : []
  },
})
