import dayjs from 'dayjs'

const FIRST = 1980
const count = (length: number) => Array.from({ length }, (_, index) => index + 1)

/** The wheels of the date picker by position: years with their months, months with their days. */
export const dateList = Array.from({ length: dayjs().year() + 31 - FIRST }, (_, index) => {
  const name = FIRST + index
  return {
    name,
    months: count(12).map((month) => ({ name: month, days: count(dayjs(`${name}-${month}-1`).daysInMonth()) })),
  }
})

export const placeOf = (date = dayjs()) => [date.year() - FIRST, date.month(), date.date() - 1] as const
