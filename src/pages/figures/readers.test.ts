import dayjs from 'dayjs'
import { expect, test } from 'vitest'

import { average, days, percent, share, tileText, year } from './readers'

test('shares, averages and rates', () => {
  expect([share(1, 3), share(2, 3), share(0, 0), share(4, 0), share(-1, 16)]).toEqual([33.3, 66.7, 0, 100, -6.3])
  expect([average(10, 4), average(0, 0), average(5, 0)]).toEqual([2.5, 0, 0])
  expect([percent({ rate: '85.5%' }, 'rate'), percent([{ rate: null }], 'rate'), percent([], 'rate')]).toEqual([
    85.5, 0, 0,
  ])
})

test.each([
  [100_000, 0, '100,000'],
  [123_456, 0, '12.3万'],
  [150_000, 1, '15万'],
  [3.2, 0, '3'],
  [25, 1, '25.0'],
  [37.5, 2, '37.50'],
])('%s with %s decimals is written %s', (value, digits, text) => expect(tileText(value, digits)).toBe(text))

test('each value stands on its own day', () => {
  const count = (soldDate: string | null, number: number | null) => ({ soldDate, number })
  const valuesOf = (list: ReturnType<typeof count>[], month?: string) =>
    days(list, 'soldDate', [['新增', 'number', '辆']], month)

  const list = [count('2023-01-31', 9), count('2023-02-03', 4), count('2023-02-28', 0), count('2023-02-27', null)]
  const { axis, lines } = valuesOf(list, '2023-02')
  expect(axis).toHaveLength(28)
  expect(lines[0]!.values.flatMap((value, index) => (value === null ? [] : [[axis[index], value]]))).toEqual([
    ['3', 4],
    ['28', 0],
  ])
  expect(lines[0]!.dates![2]).toBe('2023-02-03')

  // Without dates the order tells; without a month it is the present one.
  const present = valuesOf([count(null, 1), count(null, 2)])
  expect(present.axis).toHaveLength(dayjs().daysInMonth())
  expect(present.lines[0]!.values.slice(0, 3)).toEqual([1, 2, null])
  expect(year(['出库量', [{ number: 7 }], 'number', '辆']).lines[0]!.values).toEqual([7, ...Array(11).fill(null)])
})
