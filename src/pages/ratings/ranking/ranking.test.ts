import { afterEach, expect, test, vi } from 'vitest'

import { goWindow } from '@/frame'
import { storage } from '@/phone/storage'
import { setUpSession } from '@/shared/signIn/session'
import { openApp } from '@/test/app'
import { bandOf, presentSpan, ranked } from '#sandbox/records/ratingMarks'

import { choicesOf, spanOf } from './periods'

afterEach(() => void vi.useRealTimers())

test.each([
  ['2026-01-05 09:00:00', '0', undefined, '2026-01-01 00:00:00', '2026-01-05 09:00:00', '1月'],
  ['2026-05-05 09:00:00', '0', 2, '2026-02-01 00:00:00', '2026-02-28 23:59:59', '1月 2月 3月 4月 5月'],
  // Chosen, the present month is a whole one.
  ['2026-05-05 09:00:00', '0', 5, '2026-05-01 00:00:00', '2026-05-31 23:59:59', '1月 2月 3月 4月 5月'],
  ['2026-03-31 23:59:59', '1', undefined, '2026-01-01 00:00:00', '2026-03-31 23:59:59', 'Q1'],
  ['2026-12-31 23:59:59', '1', undefined, '2026-10-01 00:00:00', '2026-12-31 23:59:59', 'Q1 Q2 Q3 Q4'],
  ['2026-12-31 23:59:59', '1', 2, '2026-04-01 00:00:00', '2026-06-30 23:59:59', 'Q1 Q2 Q3 Q4'],
  ['2026-12-31 23:59:59', '2', undefined, '2026-01-01 00:00:00', '2026-12-31 23:59:59', ''],
] as const)('at %s cycle %s, choice %s', (now, cycle, chosen, start, end, choices) => {
  vi.useFakeTimers({ now: new Date(now.replace(/-/g, '/')), toFake: ['Date'] })
  expect(spanOf(cycle, chosen)).toEqual([start, end])
  expect(
    choicesOf(cycle)
      .map(({ lable }) => lable)
      .join(' '),
  ).toBe(choices)
})

const PAGE = '/pages/me/rankingTabMain/rankingTabMain'
const RANKING = '/app/grade/selectMerchantAssessmentRanking'

test('the market ranks by cycle, band and kind, and the last choice wins', async () => {
  const app = await openApp('market', PAGE)
  const asked = () => app.calls(RANKING).at(-1)!.body
  expect(asked()).toMatchObject({ marketId: '671', ratingCycle: '0', ranking: '0', minNumber: 90, maxNumber: null })
  await app.tap('C级')
  await app.tap('过户排名')
  expect(asked()).toMatchObject({ ranking: '1', minNumber: 0, maxNumber: 50 })
  await app.tap('D级')
  expect(asked()).toMatchObject({ minNumber: null, maxNumber: null })
  await app.tap('季度排行')
  expect(asked()).toMatchObject({ ratingCycle: '1', ranking: '1', minNumber: 200 })

  app.next({ path: RANKING, code: 500, message: '排行统计中' })
  await app.tap('B级')
  await app.wait('排行统计中')
  expect(app.text()).not.toContain('积分')
  await app.tap('重新加载')
  expect(asked()).toMatchObject({ minNumber: 100 })

  // The answer for the band before comes late.
  const late = [{ merchantId: '1', merchantName: '迟到车行', plusMinusPoints: 1, rank: 1 }]
  app.next({ path: RANKING, code: 200, result: late, delay: 60 })
  const first = app.tap('C级')
  await app.tap('A级')
  await first
  expect(app.text()).not.toContain('迟到车行')
})

test('a merchant goes from his place to his past and into one cycle of it', async () => {
  const app = await openApp('merchan', '/pages/me/indexVer2/indexVer2')
  expect(app.text()).toMatch(/月度综合考核.*?No\.3/)
  await app.tap('当前排名')
  expect(app.text()).not.toMatch(/月度排行|A级/)
  expect(app.page.querySelectorAll('.podium li')[2]!.textContent).toContain('宏达名车')
  await app.tap('历史排行')
  await app.tap('季度排名')
  const [, quarter, place] = /(\d{4}年第.季度)第(\d+)名/.exec(app.page.textContent!.replace(/\s/g, ''))!
  await app.tap(quarter!)
  expect(app.query).toEqual({ ratingCycle: quarter, merchantId: storage.get('merchantId'), cycleType: '1' })
  const names = [...app.page.querySelectorAll('.podium li b, tbody td:nth-child(2)')].map((name) => name.textContent)
  expect(names.indexOf('宏达名车') + 1).toBe(Number(place))
  expect(app.text()).not.toContain('历史排行')
})

test('the older rankings keep the grade for their past, until another account signs in', async () => {
  const grades = ranked('671', ...presentSpan('1')).map(({ plusMinusPoints }) => bandOf('671', '1', plusMinusPoints))
  const taken = grades[0]!.gradeName
  const quarterGrade = ['A级', 'B级', 'C级'].find((name) => !grades.some((grade) => grade?.gradeName === name))!
  const app = await openApp('merchan', '/pages/me/merchantRanking/merchantRanking', { quarterGrade })
  expect(app.calls('/app/rating/findRank')[0]!.body).toEqual({ marketId: '671', quarterGrade })
  await app.tap('过户排行')
  expect(app.text()).toContain('暂无数据')
  await app.tap(taken)
  expect(app.text()).not.toContain('暂无数据')
  expect(storage.get('quarterGrade')).toBe(quarterGrade)

  await goWindow('/pages/me/quarterRankingHistory/quarterRankingHistory', {
    dateInfo: '2026年',
    dateQuarter: 3,
    dateQuarterInfo: '2026-10-01',
    dateMonthInfo: '2020年第三季度',
  })
  await app.quiet()
  expect(app.calls('/torvo/historyQuarterRank')[0]!.body).toMatchObject({ quarterGrade })
  expect(app.text()).toMatch(/2026年第三季度排名.*2026-09-30 23:59:59.*暂无数据/)
  await setUpSession()
  expect(storage.get('quarterGrade')).toBeUndefined()
})

test('a market without grades still shows its month', async () => {
  const app = await openApp('merchancaf', '/pages/me/monthMerchantRanking/monthMerchantRanking', { monthGrade: 'null' })
  expect(app.calls('/app/rating/findRankMonth')[0]!.body).toEqual({ marketId: 'caf', monthGrade: '' })
  expect(app.text()).toContain('暂无数据')
})
