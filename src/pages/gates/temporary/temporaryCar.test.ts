import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'

import type { FinanceExit } from '@/api/finance'

import {
  chuRuStateFlag,
  isOverstaying,
  outTimeSet,
  overTimerSet,
  setInSeconds,
  setItemVal,
  timeBlur,
} from './temporaryCar'

const ago = (seconds: number) => dayjs().subtract(seconds, 'second').format('YYYY-MM-DD HH:mm:ss')
vi.useFakeTimers({ now: new Date('2026-03-05T10:00:00'), toFake: ['Date'] })

test.each([
  [null, '0小时0分钟'],
  [900, '0小时15分钟'],
  [3599, '0小时59分钟'],
  [3600, '1小时0分钟'],
  ['5400', '1小时30分钟'],
])('a stay of %s seconds reads %s', (seconds, text) => expect(setInSeconds(seconds)).toBe(text))

test.each([
  [60, '0小时0分钟'],
  [3600, '0小时60分钟'],
  [3661, '1小时1分钟'],
  [108_300, '30小时5分钟'],
])('%s seconds over time read %s', (seconds, text) => expect(overTimerSet(ago(seconds), true)).toBe(text))

test('what is left of a stay never falls below nothing', () => {
  expect([outTimeSet(ago(600), 5400), outTimeSet(ago(600), 60)]).toEqual(['1小时20分钟', '0小时0分钟'])
})

test.each([
  ['0', null, '有效'],
  ['0', ago(60), '无效'],
  ['1', null, '无效'],
  [null, null, ''],
])('validity %s with the deadline %s reads "%s"', (code, end, text) => expect(timeBlur(code, end)).toBe(text))

test.each([
  // Site, area, their times, and what is told.
  [null, null, null, null, '暂无出入场记录'],
  ['1', '1', null, null, '暂无出入场记录'],
  ['1', '2', ago(60), ago(60), '已入场'],
  ['1', '2', ago(60), ago(30), '已出区'],
  [null, '1', null, ago(30), '已入区'],
  ['2', '1', ago(10), ago(30), '已出场'],
])('site %s and area %s at %s and %s: %s', (site, area, siteTime, areaTime, name) =>
  expect(chuRuStateFlag(site, area, siteTime, areaTime, ago(5)).nowName).toBe(name),
)

test('a car overstays until it has left the site, and only after its time', () => {
  const car = { vehicleType: '1', inOutSiteState: '1', inOutSiteTime: ago(900), inOutState: null, inOutTime: null }
  const late = { ...car, inEndTime: ago(60) }
  expect(isOverstaying(late)).toBe(true)
  expect(isOverstaying({ ...late, inOutState: '2', inOutTime: ago(10) })).toBe(true)
  expect(isOverstaying({ ...late, inOutSiteState: '2', inOutState: '1', inOutTime: ago(950) })).toBe(false)
  expect(isOverstaying({ ...car, inEndTime: ago(-60) })).toBe(false)
})

test.each([
  [{ auditStatus: '1' }, '审核通过', ''],
  [{ auditStatus: '1', controlStatus: '1', estimateBackDate: ago(98_400) }, '超时未归', '1天3小时20分'],
  [{ auditStatus: '1', controlStatus: '2', estimateBackDate: ago(7200), inOutTime: ago(3600) }, '超时返回', '1小时'],
  [{ auditStatus: '1', controlStatus: '0', estimateBackDate: ago(60) }, '已返场', ''],
])('exit %o: %s %s', (exit, statusName, overTime) => {
  expect(setItemVal({ orderSn: 'jr12', ...exit } as FinanceExit)).toMatchObject({
    statusName,
    overTime,
    orderSnStr: 'JR12',
  })
})
