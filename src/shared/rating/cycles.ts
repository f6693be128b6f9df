import Month from '~icons/ph/calendar-check-duotone'
import Quarter from '~icons/ph/chart-pie-slice-duotone'
import Year from '~icons/ph/trophy-duotone'

/** For which time a merchant gets a report. */
export const CYCLES = [
  { code: '1', title: '月度商户考核', icon: Month },
  { code: '2', title: '季度商户PK', icon: Quarter },
  { code: '3', title: '年度商户考核', icon: Year },
]
