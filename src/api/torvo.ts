import { get, post, type Reply } from '@/common/request'
import { storage } from '@/phone/storage'

import type { Ranking } from './rating'

const stored = (key: string) => storage.get<string>(key) || ''

const monthGrades = get<string | null, [marketId: string]>('/torvo/isGradeMonth')
const quarterGrades = get<string | null, [marketId: string]>('/torvo/isGradeQuarter')
/** The names of a market's grades, joined by ","; of the user's own market when none is given. */
export const isGradeMonth = (marketId?: string | null) => monthGrades(marketId || stored('marketId'))
export const isGradeQuarter = (marketId?: string | null) => quarterGrades(marketId || stored('marketId'))

type Grade = string | null
const pastMonth = post<{ dateInfo: string; monthGrade: Grade; marketId: string }, Ranking>('/torvo/historyMonthRank')
/** A past month of the user's own market. */
export const historyMonthRank = (dateInfo: string, monthGrade: Grade) =>
  pastMonth({ dateInfo, monthGrade, marketId: stored('marketId') })

interface QuarterAsk {
  dateMonthInfo: string
  quarterGrade: Grade
  marketId: string
}
const pastQuarter = post<QuarterAsk, Ranking>('/torvo/historyQuarterRank')
export const historyQuarterRank = (dateMonthInfo: string, quarterGrade: Grade) =>
  pastQuarter({ dateMonthInfo, quarterGrade, marketId: stored('marketId') })

type ByPeriod = (
  dateMonthInfo: string,
  quarterGrade: Grade,
  marketId?: string | null,
) => Promise<Reply<Ranking> | undefined>
const byPeriod = (path: string): ByPeriod => {
  const ask = post<QuarterAsk, Ranking>(path)
  return (dateMonthInfo, quarterGrade, marketId) =>
    ask({ dateMonthInfo, quarterGrade, marketId: marketId || stored('marketId') })
}
/** By transfers, and by financed cars. */
export const invoiceRank = byPeriod('/torvo/invoiceRank')
export const financeRank = byPeriod('/torvo/financeRank')

const months = get<unknown, [merchantId: string]>('/torvo/historyMonth')
const quarters = get<unknown, [merchantId: string]>('/torvo/historyQuarter')
export const historyMonth = () => months(stored('merchantId'))
export const historyQuarter = () => quarters(stored('merchantId'))
