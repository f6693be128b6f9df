import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'

import { timeLeftText, useDeadline } from './useCountdown'

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-01 08:00:00') }))
afterEach(() => vi.useRealTimers())

it.each([
  [0, '0秒'],
  [59, '59秒'],
  [300, '5分0秒'],
  [3609, '1小时0分9秒'],
  [183_845, '2天3小时4分5秒'],
])('%i seconds are %s', (seconds, text) => expect(timeLeftText(seconds)).toBe(text))

it('counts to a deadline by the clock, however long the app was away', () => {
  const scope = effectScope()
  const left = scope.run(() => useDeadline(() => '2026-05-01 09:00:05'))!
  expect(left.value).toBe('1小时0分5秒')
  vi.advanceTimersByTime(5000)
  expect(left.value).toBe('1小时0分0秒')
  // Away: the clock goes on, the timer does not.
  vi.setSystemTime(new Date('2026-05-01 08:59:00'))
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe('1分4秒')
  vi.setSystemTime(new Date('2026-05-01 12:00:00'))
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe('')
  expect(vi.getTimerCount()).toBe(0)
  scope.stop()
})
