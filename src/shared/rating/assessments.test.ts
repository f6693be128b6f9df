import { expect, test } from 'vitest'

import { assessmentItems, presentPeriod, readArrayText } from './assessments'

test.each([
  ['{1,2}', ['1', '2']],
  ['{"服务,安全考核","年度"}', ['服务,安全考核', '年度']],
  ['{"",a,}', ['', 'a', '']],
  ['{}', []],
  ['', []],
  [null, []],
])('an array text %s holds %j', (text, elements) => expect(readArrayText(text)).toEqual(elements))

test('each cycle takes the points and the report of its kind', () => {
  const config = {
    assessmentCycleMany: '{1,2}',
    assessmentNameMany: '{"月度","服务,安全"}',
    assessmentTimesMany: '{"1","3"}',
    ratingNoMany: '{"R1","R2"}',
    integralMonthSingle: 88,
    integralMonthMany: 1,
    reportNoMonthSingle: null,
    integralQuarterSingle: 2,
    integralQuarterMany: 240,
    reportNoQuarterMany: 'B2',
  }
  expect(assessmentItems([config, { ...config, assessmentCycleMany: '{}' }])).toEqual([
    { assessmentCycle: '1', assessmentTimes: '1', assessmentName: '月度', ratingNo: 'R1', integral: 88, reportNo: '' },
    {
      assessmentCycle: '2',
      assessmentTimes: '3',
      assessmentName: '服务,安全',
      ratingNo: 'R2',
      integral: 240,
      reportNo: 'B2',
    },
  ])
})

test('a period goes by its name', () => {
  const names = (day: string) => ['1', '2', '3'].map((cycle) => presentPeriod(cycle, new Date(`${day}T12:00`)))
  expect(names('2026-05-31')).toEqual(['2026年5月', '2026年第二季度', '2026'])
  expect(names('2026-12-01')).toEqual(['2026年12月', '2026年第四季度', '2026'])
})
