import dayjs from 'dayjs'

import type { Ask } from '../ask'
import { dice, hexId, today } from '../make'
import { inScope } from '../rights'
import { markets } from './markets'
import { merchantsOf } from './merchants'

/** What a merchant did on one day. All figures are sums over these entries, so that they agree. */
export interface Entry {
  /** "yyyy-MM-dd" */
  day: string
  marketId: string
  merchantId: string
  merchantName: string
  areaName: string

  entered: number
  left: number
  /** Of those that left. */
  leftCertified: number
  /** Transfers with the market's own invoice, and with an outside one. */
  transferred: number
  outside: number
  /** Yuan. */
  amount: number
  income: number

  inspector: string
  tested: number
  certified: number
  accidents: number

  valueOrders: number
  filings: number
  outsideTests: number

  loans: number
  loanCars: number
  /** Yuan. */
  loanAmount: number

  wholesaleNew: number
  wholesaleCancelled: number
  wholesaleOut: number
}
export type Count = { [K in keyof Entry]: Entry[K] extends number ? K : never }[keyof Entry]

export const MONTHS = 25
/** Merchants that only the market's books still know. */
const FORMER: Record<string, string> = {
  671: '恒达名车 万通车业 鲁盛汽车 九州车行 百川汽车 凯旋名车 永驰汽车 远大车行 德众汽车 泰和名车 佳途汽车 新起点车行 云帆汽车',
}
const AREAS: Record<string, number> = { 671: 25, fb9: 10 }
/** The third works every third day. */
const INSPECTORS: Record<string, string[]> = {
  671: ['郑浩', '冯晓东', '蒋志明', '韩立军', '杨帆'],
}

export interface BookedMerchant {
  marketId: string
  merchantId: string
  merchantName: string
  areaName: string
}
/** Every merchant in the books of a market; the last one has made no deal yet. */
export function bookedMerchants(marketId: string): BookedMerchant[] {
  const former = (FORMER[marketId]?.split(' ') ?? []).map((merchantName) => ({
    merchantName,
    merchantId: hexId('former merchant', marketId, merchantName),
  }))
  return [...merchantsOf(marketId), ...former].map(({ merchantId, merchantName }, index) => ({
    marketId,
    merchantId,
    merchantName,
    areaName: areaNames(marketId)[index % areaNames(marketId).length] ?? '',
  }))
}
export const areaNames = (marketId: string) =>
  Array.from({ length: AREAS[marketId] ?? 6 }, (_, index) => `${'ABCDE'[Math.floor(index / 5)]}${(index % 5) + 1}区`)

/** The month that the markets were closed. */
const isClosed = (monthsAgo: number) => monthsAgo === 16

function monthOf(merchant: BookedMerchant, place: number, monthsAgo: number): Entry[] {
  const month = dayjs().startOf('month').subtract(monthsAgo, 'month')
  const name = month.format('YYYY-MM')
  const { number, chance, pick } = dice(`ledger ${merchant.merchantId} ${name}`)
  const busy = 1.7 / (1 + place * 0.12)
  const some = (percent: number, most = 2) => (chance(percent * busy) ? number(1, most) : 0)
  const part = (count: number, percent: number) => Array.from({ length: count }).filter(() => chance(percent)).length
  const staff = INSPECTORS[merchant.marketId] ?? ['陈立新', '吴国平']

  return Array.from({ length: month.daysInMonth() }, (_, index): Entry => {
    const [left, tested, loanCars] = [some(26), some(30), some(5, 3)]
    const outside = some(5, 1)
    const transferred = part(left, 88)
    const certified = part(tested, 82)
    const working = staff.filter((_, turn) => turn !== 2 || index % 3 === 1)
    return {
      ...merchant,
      day: `${name}-${String(index + 1).padStart(2, '0')}`,
      entered: some(30),
      left,
      leftCertified: part(left, 64),
      transferred,
      outside,
      amount: (transferred + outside) * number(42, 236) * 1000,
      income: (transferred + outside) * number(20, 42) * 10,
      inspector: pick(working),
      tested,
      certified,
      accidents: part(tested - certified, 45),
      valueOrders: some(10, 3),
      filings: some(12),
      outsideTests: some(9),
      loans: loanCars ? 1 : 0,
      loanCars,
      loanAmount: loanCars * number(35, 120) * 1000,
      wholesaleNew: some(13),
      wholesaleCancelled: some(3, 1),
      wholesaleOut: some(9),
    }
  })
}

let book: { day: string; entries: Entry[] } | undefined
function entries() {
  if (book?.day !== today()) {
    const made = markets.rows.flatMap(({ marketId }) => {
      const all = bookedMerchants(marketId)
      return all.slice(0, all.length > 20 ? -1 : undefined).flatMap((merchant, place) =>
        Array.from({ length: MONTHS }, (_, monthsAgo) => monthsAgo)
          .filter((monthsAgo) => !isClosed(monthsAgo))
          .flatMap((monthsAgo) => monthOf(merchant, place, monthsAgo)),
      )
    })
    book = { day: today(), entries: made.filter(({ day }) => day <= today()) }
  }
  return book.entries
}

/** The entries that the user may see of the market and the span of days in question; no market: all of his. */
export function booked({ user, body }: Ask): Entry[] {
  const [from, to] = [body.startTime, body.endTime].map((time?: string | null) => time?.slice(0, 10))
  const seen = new Map<string, boolean>()
  const maySee = (entry: Entry) => {
    const known = seen.get(entry.merchantId) ?? inScope(user, entry)
    seen.set(entry.merchantId, known)
    return known
  }
  return entries().filter(
    (entry) =>
      (!body.marketId || entry.marketId === body.marketId) &&
      (!from || entry.day >= from) &&
      (!to || entry.day <= to) &&
      maySee(entry) &&
      (user.role !== 'inspector' || entry.inspector === user.realName),
  )
}

export const total = (rows: readonly Entry[], ...fields: Count[]) =>
  rows.reduce((sum, row) => fields.reduce((part, field) => part + row[field], sum), 0)

/** Entries by something that they have in common, in the order of their first. */
export function groups(rows: readonly Entry[], name: (row: Entry) => string): [name: string, rows: Entry[]][] {
  const found = new Map<string, Entry[]>()
  for (const row of rows) {
    const group = found.get(name(row))
    if (group) group.push(row)
    else found.set(name(row), [row])
  }
  return [...found]
}

/** Sums under the names that an answer gives them. */
export const sums = (rows: readonly Entry[], fields: Record<string, Count | Count[]>) =>
  Object.fromEntries(Object.entries(fields).map(([name, counts]) => [name, total(rows, ...[counts].flat())]))

const thisMonth = () => today().slice(0, 7)
export const ofMonth = (rows: readonly Entry[]) => rows.filter(({ day }) => day.startsWith(thisMonth()))
export const ofToday = (rows: readonly Entry[]) => rows.filter(({ day }) => day === today())

/** A row for each day, oldest first, or for each month, newest first. */
export const byDay = (rows: readonly Entry[], date: string, fields: Record<string, Count | Count[]>) =>
  groups(rows, ({ day }) => day)
    .sort(([a], [b]) => a.localeCompare(b))
    .map(([day, ofDay]) => ({ [date]: day, ...sums(ofDay, fields) }))
export const byMonth = (rows: readonly Entry[], date: string, fields: Record<string, Count | Count[]>) =>
  groups(rows, ({ day }) => day.slice(0, 7))
    .sort(([a], [b]) => b.localeCompare(a))
    .map(([month, ofThat]) => ({ [date]: month, ...sums(ofThat, fields) }))
