import { afterEach, expect, test, vi } from 'vitest'

import { panel } from '@/phone/panel'
import { openApp } from '@/test/app'

import { ageOf } from './age'

afterEach(() => void vi.useRealTimers())

test.each([
  ['2026-12-23 10:30:00', '2026-12-23 10:30:00', '2026-12-23 10:30:00'],
  ['2026-12-23 10:30:00', '2026-12-23 10:29:50', '10秒前'],
  ['2026-12-23 10:30:00', '2026-12-23 10:05:10', '24分钟前'],
  ['2026-12-23 10:30:00', '2026-12-23 01:10:00', '9小时前'],
  // Whole hours decide, so the last minutes before midnight still count in hours.
  ['2026-12-23 10:30:00', '2026-12-22 23:50:00', '10小时前'],
  ['2026-12-23 10:30:00', '2026-12-22 23:20:00', '昨天'],
  ['2026-12-23 10:30:00', '2026-12-22 08:00:00', '昨天'],
  ['2026-12-23 10:30:00', '2026-12-21 22:00:00', '2026-12-21 22:00:00'],
  ['2026-12-23 10:30:00', '2026-12-20 22:00:00', '2026-12-20 '],
  ['2027-01-01 00:30:00', '2026-12-31 23:50:00', '2026-12-31 '],
  ['2026-12-23 10:30:00', null, ''],
])('at %s a notice of %s reads %s', (now, createDate, text) => {
  vi.useFakeTimers({ now: new Date(now.replace(/-/g, '/')), toFake: ['Date'] })
  expect(ageOf(createDate)).toBe(text)
})

const LIST = '/pages/notice/noticeList/noticeList'
const unread = (page: Element) => page.querySelectorAll('[aria-label="未读"]').length

test('a notice counts as read once it was opened, and all of them at one tap', async () => {
  const app = await openApp('merchan', LIST)
  expect(unread(app.page)).toBe(4)
  await app.tap('元旦期间过户窗口开放时间调整通知')
  const article = app.page.querySelector('article')!
  expect(article.innerHTML).toMatch(/<strong>休息一天<\/strong>.*<img/s)
  expect(article.innerHTML).not.toMatch(/script/)
  await app.tap('联系客服')
  expect(app.route).toBe('/pages/notice/noticeInfo/noticeInfo')
  await app.tap('过户须知')
  expect(app.query).toEqual({ url: 'https://report.example.com/transfer' })
  await app.tap('返回')
  await app.tap('返回')
  expect(unread(app.page)).toBe(3)

  panel.badge = 5
  app.next({ path: '/notice/oneClickRead', code: 500, message: '请稍后再试' })
  await app.tap('全部已读')
  await app.wait('请稍后再试')
  expect(unread(app.page)).toBe(3)
  await app.tap('全部已读')
  await app.wait('全部已读成功')
  expect([unread(app.page), panel.badge]).toEqual([0, 0])
})

test("the market's people only clear the number on the icon", async () => {
  const app = await openApp('market', LIST)
  panel.badge = 5
  await app.tap('全部已读')
  await app.wait('清除成功')
  expect(app.calls('/notice/oneClickRead')).toEqual([])
  expect([unread(app.page), panel.badge]).toEqual([4, 0])
})
