import { expect, test } from 'vitest'

import { gradeOf, levelOf, markOf, rangeChange, SECTIONS } from './batteryRows'

const rowOf = (field: string) => SECTIONS.flatMap(({ rows }) => rows).find((row) => row.field === field && row.note)!
test.each([
  ['fastchargecount', 240, undefined],
  ['fastchargecount', 241, 'above'],
  ['chastartsoc', '30-45', undefined],
  ['chastartsoc', '20-35', 'below'],
  ['chastartsoc', 35, 'below'],
  ['chaendsoc', '20-30', undefined],
  ['chaendsoc', '30-40', 'above'],
  ['chamaxtempmean', 36, 'above'],
  ['drivemintempmean', 4, 'below'],
  ['chaMinTempMean', '5', undefined],
  ['driveEndSoc', 'x', undefined],
  ['optimumTempPro', null, undefined],
])('%s of %s lies %s its limits', (field, value, mark) => expect(markOf(rowOf(field), value)).toBe(mark))

test('scores, levels and the range are told against their limits', () => {
  const grades = [9.6, 9.5, 8.5, 8.4, null].map((score) => gradeOf(score)[0])
  expect(grades).toEqual(['优秀', '良好', '良好', '一般', '-'])
  const levels = [0, 0.5, '1', 2, -1, 'x', ''].map((level) => levelOf(level))
  expect(levels.map(({ grade }) => grade?.[0])).toEqual([
    '优秀',
    '一般',
    '良好',
    '较差',
    undefined,
    undefined,
    undefined,
  ])
  expect(levels[1]!.text).toBe('报警是同车型均值0.5倍')
  const changes = [450, 520, 500, null].map((referenceEndurance) =>
    rangeChange({ referenceEndurance, ratemileage: 500 }),
  )
  expect(changes).toEqual([-10, 4, 0, 0])
  expect(rangeChange({ referenceEndurance: 450, ratemileage: '0' })).toBe(0)
})
