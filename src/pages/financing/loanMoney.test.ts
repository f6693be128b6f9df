import { expect, test } from 'vitest'

import { covers, lower, maximum, worth, worthText } from './loanMoney'

const cars = (...prices: (number | string)[]) => prices.map((appraisalPrice) => ({ appraisalPrice }))

test('values of cars are added exactly and rounded once', () => {
  expect(worthText(cars(...Array<number>(20).fill(1.04)))).toBe('20.8')
  expect(worthText(cars(10.25, 10.25))).toBe('20.5')
  expect(worth(cars('55', '45', 0.1, 0.2))).toBe(100.3)
})

test.each([
  [12, null, 8.4],
  [30, '80', 24],
  [30, undefined, 21],
  [30, '0', 0],
  [30, 0, 21],
  [0, '80', 0],
])('cars worth %s allow, at a share of %s, a loan of %s', (value, share, most) => {
  expect(maximum(value, share)).toBe(most)
})

test('the lower price counts, and cars cover a loan of exactly seventy percent', () => {
  expect([lower(12, '11'), lower(0, 10.5), lower(undefined, null)]).toEqual([11, 10.5, 0])
  expect([covers(cars(90), 63), covers(cars('55'), 70), covers(cars(60, 40), 70.01)]).toEqual([true, false, false])
})
