/*
 * Builds the three inspection blocks, for markets, dealers and inspectors, from one recipe. The
 * recipe reads the named figures of an answer once and hands them to a function for the tile rows
 * and to another for the ring. The month's trend and the monthly table then follow from the same
 * answer.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { cells, days, named } from '../readers'
import type { Answer, Pair, Part, StatBlock, Tile } from '../statBlock'
import { PALE_BLUE } from './colors'

// Figure names hold the radical ⻋; most captions have 车.
const tiles = (...list: (readonly [caption: string, value: number])[]): Part => ({
  kind: 'tiles',
  tiles: list.map(([name, value]): Tile => ({ name, value })),
})

function figuresOf(r: Answer) {
  const figure = named(r.info, 'inventoryName', 'inventoryNumber')
  // These strings are lookup keys, so they must keep the radical. The cast gives back the fixed
  // length of three that map loses.
  const [stock, certified, accident] = ['在库总数', '认证⻋总数', '事故⻋总数'].map(figure) as [number, number, number]
  // Cars neither certified nor in an accident: 100 in stock, 60 certified and 15 accident leave
  // 25. Counts that overlap, such as 10, 8 and 4, give 0 and not -2, which a ring could not draw.
  const other = Math.max(0, stock - certified - accident)
  return { figure, stock, certified, accident, other }
}
type Figures = ReturnType<typeof figuresOf>

const stockRing = ({ certified, other, accident }: Figures): Pair[] => [
  ['认证车', certified],
  ['非认证车', other],
  ['事故车', accident],
]

const block = (
  ask: StatBlock['ask'],
  order: string,
  rows: (figures: Figures) => Part[],
  ring: (figures: Figures) => Pair[] = stockRing,
  colors?: string[],
): StatBlock => ({
  ask,
  // Without a ring function of its own, a block splits the whole stock into three.
  view: (r) => {
    const figures = figuresOf(r)
    return [
      ...rows(figures),
      { kind: 'ring', items: ring(figures), unit: '辆', icon: 'inspected', colors },
      {
        title: '本月趋势图',
        ...days(r.monthTrend, 'soldDate', [
          ['检测订单', 'testNumber', '单'],
          ['认证车', 'testAuthNumber', '辆'],
          ['事故车', 'testAccidentNumber', '辆'],
        ]),
      },
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', order, '认证车', '事故车'],
        rows: cells(r.monthInOut, 'soldDate', 'inventoryNumber', 'inventoryAuthNumber', 'inventoryNotAuthNumber'),
      },
    ]
  },
})

/**
 * The second argument changes the caption alone; the number remains today's certified cars.
 */
const today = ({ figure }: Figures, second = '今日认证车') =>
  tiles(['今日检测量', figure('今日检测量')], [second, figure('今日认证⻋')], ['今日事故车', figure('今日事故⻋')])

/**
 * In the month and day rows one string is both caption and key, as in 本月 + 认证⻋, so the radical
 * shows in the caption too.
 */
export const marketDetection = block(market.isTestingMarket, '检测订单', ({ figure, ...f }) => [
  tiles(['在库总数', f.stock], ['认证⻋总数', f.certified], ['非认证⻋总数', f.other], ['事故⻋总数', f.accident]),
  ...['本月', '今日'].map((time) =>
    tiles(...['检测量', '认证⻋', '事故⻋'].map((name) => [time + name, figure(time + name)] as const)),
  ),
])

export const vehicleDetectData = block(dealer.isTestingMerchant, '检测量', (f) => [
  tiles(['在库总数', f.stock], ['认证车总数', f.certified], ['非认证车总数', f.other], ['事故车总数', f.accident]),
  today(f),
])

/**
 * Leaves out the stock totals, so its ring compares the month's certified and accident cars.
 */
export const detectVehicleDataDetector = block(
  dealer.isTestingInspector,
  '检测量',
  (f) => [
    tiles(
      ['本月检测量', f.figure('本月检测量')],
      ['本月认证车', f.figure('本月认证⻋')],
      ['本月事故车', f.figure('本月事故⻋')],
    ),
    today(f, '今日认证量'),
  ],
  ({ figure }) => [
    ['认证车', figure('本月认证⻋')],
    ['事故车', figure('本月事故⻋')],
  ],
  PALE_BLUE,
)
