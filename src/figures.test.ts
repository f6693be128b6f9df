import dayjs from 'dayjs'
import { expect, onTestFinished, test, vi } from 'vitest'

import { goBack, switchTab } from '@/frame'
import { type Paged, post } from '@/server/request'
import { openApp } from '@/test/app'

const HOME = '/pages/home/index_v3/index_v3'
const CAR_TAB = '/pages/home/roleCarList/roleCarList'
const DATA = '/pages/statisticsData/Statistics/Statistics'

const [today, month] = (['day', 'month'] as const).map((unit) => ({
  startTime: dayjs().startOf(unit).format('YYYY-MM-DD HH:mm:ss'),
})) as [object, object]

type List = [path: string, query: object]
const cars = (query: object): List => ['/car/selectByMany', query]
const stock = cars({ stateMany: "'0','1','4'" })
const entered = (since: object) => cars({ stateMany: "'0','1','2','4','5'", ...since })
const leftToday = cars({ state: '2', isCurrentDate: '0' })
const transfers = (since: object): List => ['/invoice/selectByMany', { invoiceStatus: '1', ...since }]
const tests = (since: object, results = "'2','3'"): List => [
  '/testing/selectByMany',
  { orderResultTesting: results, ...since },
]
const outside = (since: object): List => ['/invoice/inspectionList', since]
const offers = (query: object): List => ['/car/salesManagementByMany', query]
/** The list that a tap on the figure opens, as it opens. */
const TAPPED = 'tapped'

const DAY = { 今日入库: entered(today), 今日出库: leftToday, 今日过户: transfers(today), 今日检测: tests(today) }
const WAITING = { 待入库: TAPPED, 待出库: TAPPED, 待上架: TAPPED } as const
const DUE: Record<string, List> = {
  待续保: ['/car/renewalByMany', {}],
  待年检: ['/car/yearlyInspectionByMany', {}],
}
const MOVES = { 今日入库: entered(today), 今日出库: leftToday, 本月入库: entered(month) }
const TESTS = { 本月检测量: tests(month), 今日检测量: tests(today) }

test.each<[role: string, page: string, taps: string, figures: Record<string, List | typeof TAPPED>]>([
  ['market', HOME, '', { 实时库存: stock, 实时上架: cars({ state: '1' }), ...DAY, ...WAITING }],
  ['admine', HOME, '', { 实时库存: stock, 本月过户: transfers(month), 本月检测: tests(month), ...DAY, ...WAITING }],
  ['group', HOME, '澜驭华东车市集团 申城二手车交易中心 确定', { 待入库: TAPPED, 待出库: TAPPED }],
  ['merchan', HOME, '', { 实时库存: TAPPED, 实时上架: TAPPED, ...DAY }],
  ['merchancaf', HOME, '', { 实时库存: TAPPED, 今日入库: entered(today) }],
  ['agency', HOME, '', { 本月过户量: transfers(month), 今日过户量: transfers(today) }],
  ['inspector', HOME, '', { ...TESTS, 本月认证车: tests(month, '2'), 本月事故车: tests(month, '3') }],
  ['market', HOME, '全部', { ...WAITING, ...DUE }],
  ['merchan', HOME, '全部', { ...DUE, 大风车: ['/car/selectFengCheCarByMany', { state: '0' }] }],
  ['market', DATA, '在库车辆统计', { 在库总数: stock, 上架总数: cars({ state: '1' }) }],
  ['market', DATA, '出入库统计', { ...MOVES, 今日待入库: TAPPED, 今日待出库: TAPPED }],
  ['market', '/pages/statistics/statistics', '', { 已在库: TAPPED, 已上架: TAPPED, 已出库: TAPPED }],
  ['admine', DATA, '出入库统计', { 今日待入库: TAPPED, 今日待出库: TAPPED }],
  ['market', DATA, '经营 过户统计', { 过户量: transfers(month), 今日过户量: transfers(today) }],
  ['market', DATA, '检测', TESTS],
  ['market', DATA, '经营 增值业务统计', { 本月外检量: outside(month), 今日外检量: outside(today) }],
  ['market', DATA, '批售 批售车统计', { 批售总数: offers({ isWholesaleSaleType: '1' }) }],
  ['market', DATA, '批售 运营数据统计', { 待批售: offers({ isWholesaleSaleType: '2' }) }],
  ['merchan', DATA, '出入库统计', { ...MOVES, 今日待入库: TAPPED }],
  ['merchan', DATA, '经营 过户统计', { 本月过户量: transfers(month) }],
  ['agency', DATA, '', { 本月过户量: transfers(month), 今日过户量: transfers(today) }],
  ['inspector', DATA, '', TESTS],
])('%s reads on %s %s what the lists hold', async (role, page, taps, figures) => {
  // Figures stand at once.
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  onTestFinished(() => void vi.unstubAllGlobals())
  const app = await openApp(role, page === HOME ? undefined : page)
  for (const text of taps.split(' ').filter(Boolean)) await app.tap(text)

  /** The number that stands with a name; none is shown for a badge of 0. */
  const shown = (name: string) => {
    const texts = [...app.page.querySelectorAll('*')].map(({ textContent }) => textContent!.replace(/\s/g, ''))
    const text = texts.find((text) => new RegExp(`^[\\d,]*${name}[\\d,]*$`).test(text))
    return text === undefined ? text : Number(text.replace(name, '').replaceAll(',', ''))
  }
  for (const [name, list] of Object.entries(figures)) {
    await app.wait(() => shown(name) !== undefined)
    const figure = shown(name)
    if (list === TAPPED) {
      await app.tap(name)
      await app.wait('共找到')
      expect([name, app.text()]).toEqual([name, expect.stringMatching(new RegExp(`共找到 ?${figure}\\D`))])
      await (app.route === CAR_TAB ? switchTab(HOME) : goBack())
      await app.quiet()
    } else {
      const [path, query] = list
      const reply = await post<object, Paged<unknown>>(path)({ pageNum: 1, pageSize: 1, ...query })
      expect([name, reply?.result.total]).toEqual([name, figure])
    }
  }
})
