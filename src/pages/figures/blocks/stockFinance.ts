/*
 * Shows loans taken on stock, for markets and for dealers. Each side hands over its request, the
 * key of its monthly rows, its columns and a function that makes rows of tiles from the named
 * figures. The shared recipe adds a ring of open and released orders, a trend and a monthly table.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { cells, days, named, wan } from '../readers'
import type { Answer, Part, StatBlock, Tile } from '../statBlock'
import { PALE_BLUE } from './colors'

/**
 * A caption, its field in the answer and its unit. The same triples feed the trend and the table,
 * so the heads and the cells stay in step.
 */
const ORDERS = ['库融订单', 'kurongNumber', '单'] as const
const CARS = ['抵押车辆', 'kurongCarNumber', '辆'] as const
const DEALERS = ['抵押车商', 'kurongMerchantNumber', '个'] as const

const block = (
  ask: StatBlock['ask'],
  months: string,
  columns: (readonly [name: string, field: string, unit: string])[],
  tiles: (figure: (name: string) => number) => Tile[][],
): StatBlock => ({
  ask,
  // The triples are copied for the chart because they are readonly. In the table a count that is
  // null or undefined becomes 0, while the month is left as it came.
  view: (r: Answer) => {
    const figure = named(r.info, 'kurongName', 'kurongNumber')
    return [
      ...tiles(figure).map((row): Part => ({ kind: 'tiles', tiles: row })),
      {
        kind: 'ring',
        items: [
          ['待还款订单', figure('待还款订单')],
          ['已解冻订单', figure('已解冻订单')],
        ],
        unit: '个',
        icon: 'finance',
        colors: PALE_BLUE,
      },
      {
        title: '本月趋势图',
        ...days(
          r.monthTrend,
          'soldDate',
          columns.map(([name, field, unit]) => [name, field, unit]),
        ),
      },
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', ...columns.map(([name]) => name)],
        rows: cells(r[months], 'soldDate', ...columns.map(([, field]) => field)).map(([month, ...counts]) => [
          month,
          ...counts.map((count) => count ?? 0),
        ]),
      },
    ]
  },
})

/** The server gives amounts in yuan. */
export const marketLibData = block(market.isKuRongMarket, 'monthInfo', [ORDERS, CARS, DEALERS], (figure) => [
  [
    { name: '库融订单', value: figure('库融订单') },
    { name: '抵押车商', value: figure('抵押⻋商') },
    { name: '抵押车辆', value: figure('抵押⻋辆') },
    { name: '放款金额(万)', value: wan(figure('放款余额')) },
  ],
  [
    { name: '待审批订单', value: figure('待审批订单') },
    { name: '待还款订单', value: figure('待还款订单') },
    { name: '待还款金额(万)', value: wan(figure('待还款金额')) },
  ],
])

/**
 * Has no column for dealers, as it concerns a single one. Amounts are shown as they come, without
 * wan, so the captions do not say 万. In the second row each name is both caption and key.
 */
export const vehicleLibDataMerchan = block(dealer.isKuRongMerchant, 'monthInOut', [ORDERS, CARS], (figure) => [
  [
    { name: '库融订单', value: figure('库融订单') },
    { name: '抵押车辆', value: figure('抵押⻋辆') },
    { name: '放款金额', value: figure('放款余额') },
  ],
  ['待审批订单', '待还款订单', '待还款金额'].map((name) => ({ name, value: figure(name) })),
])
