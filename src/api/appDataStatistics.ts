import { post } from '@/server/request'

type Count = number | string | null
export interface MonthFigures {
  /** Entered in the month, and left in it. */
  inventorynum: Count
  outnum: Count
  /** The stock of the month, and what is in stock now. */
  innum: Count
  instocknum: Count
}
export interface DayFigures {
  innum: Count
  /** On shelf. */
  reservenum: Count
  outnum: Count
}

// The server wants its dates in apostrophes.
const byMonth = post<{ dateStr: string }, MonthFigures>('/appDataStatistics/getAppCarDataByMonth')
export const getMonthData = (month: string) => byMonth({ dateStr: `'${month}'` })
const byDay = post<{ dateStr: string }, DayFigures>('/appDataStatistics/getAppCarDataByDay')
export const getDateData = (day: string) => byDay({ dateStr: `'${day}'` })
