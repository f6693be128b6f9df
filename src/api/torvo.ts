import { get, post, type Reply } from '@/server/request'
import { me } from '@/session/me'

import type { Ranking } from './rating'

const monthGrades = get<string | null, [marketId: string]>('/torvo/isGradeMonth')
const quarterGrades = get<string | null, [marketId: string]>('/torvo/isGradeQuarter')
/** The names of a market's grades, joined by ","; of the user's own market when none is given. */
export const isGradeMonth = (marketId?: string | null) => monthGrades(marketId || me.marketId || '')
export const isGradeQuarter = (marketId?: string | null) => quarterGrades(marketId || me.marketId || '')

type Grade = string | null
const pastMonth = post<{ dateInfo: string; monthGrade: Grade; marketId: string }, Ranking>('/torvo/historyMonthRank')
/** A past month of the user's own market. */
export const historyMonthRank = (dateInfo: string, monthGrade: Grade) =>
  pastMonth({ dateInfo, monthGrade, marketId: me.marketId ?? '' })

interface QuarterAsk {
  dateMonthInfo: string
  quarterGrade: Grade
  marketId: string
}
const pastQuarter = post<QuarterAsk, Ranking>('/torvo/historyQuarterRank')
export const historyQuarterRank = (dateMonthInfo: string, quarterGrade: Grade) =>
  pastQuarter({ dateMonthInfo, quarterGrade, marketId: me.marketId ?? '' })

type ByPeriod = (
  dateMonthInfo: string,
  quarterGrade: Grade,
  marketId?: string | null,
) => Promise<Reply<Ranking> | undefined>
const byPeriod = (path: string): ByPeriod => {
  const ask = post<QuarterAsk, Ranking>(path)
  return (dateMonthInfo, quarterGrade, marketId) =>
    ask({ dateMonthInfo, quarterGrade, marketId: marketId || me.marketId || '' })
}
/** By transfers, and by financed cars. */
export const invoiceRank = byPeriod('/torvo/invoiceRank')
export const financeRank = byPeriod('/torvo/financeRank')

const months = get<unknown, [merchantId: string]>('/torvo/historyMonth')
const quarters = get<unknown, [merchantId: string]>('/torvo/historyQuarter')
export const historyMonth = () => months(me.merchantId ?? '')
export const historyQuarter = () => quarters(me.merchantId ?? '')
