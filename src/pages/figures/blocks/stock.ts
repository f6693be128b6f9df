/*
 * Shows how full the places are and how many cars are on display, in three blocks with much the
 * same layout. Each reads its totals from the first info record, puts them in tiles and works out
 * the remainder for the ring by subtraction. The two market blocks cover a span of time and end
 * with a table by area; the dealers' block has no period and ends with a table by month.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { cells, first, percent } from '../readers'
import type { StatBlock } from '../statBlock'
import { NOTHING_ASKED } from '../useFigures'
import { PALE_BLUE } from './colors'

/** How many of a market's parking spaces are let. */
export const LibaryfullSta: StatBlock = {
  period: 'span',
  // Without a market no request is sent. The made-up reply has the same shape as a real one, and
  // its code and message tell the page to ask for a market.
  ask: async (q) => (q.marketId ? market.isFullLibrary(q) : { code: NOTHING_ASKED, message: '请选择市场', result: {} }),
  view: (r) => {
    const figure = first(r.info)
    // The ring takes counts although its captions speak of rates: with 200 spaces and 150 let, its
    // parts are 50 and 150.
    const [all, taken] = [figure('carNumber'), figure('rentalsNumber')]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '车位总数', value: all },
          { name: '租赁总数', value: taken },
          { name: '租赁率', value: percent(r.info, 'leaseRate'), unit: '%' },
        ],
      },
      {
        kind: 'ring',
        items: [
          ['待租率', all - taken],
          ['租赁率', taken],
        ],
        unit: '个',
        icon: 'spaces',
        colors: PALE_BLUE,
        tall: true,
      },
      {
        title: '区域明细',
        kind: 'table',
        head: ['区域', '车位数', '出租数', '租赁率'],
        rows: cells(r.areaInfo, 'areaName', 'carNumber', 'rentalsNumber', 'leaseRate').map((row) => [
          ...row.slice(0, 3),
          row[3] || '0%',
        ]),
      },
    ]
  },
}

export const ZaiKuCarSta: StatBlock = {
  period: 'span',
  ask: market.isInLibrary,
  // Here too the ring gets numbers of cars: 80 in stock with 60 on display give 20 and 60. The
  // rate in the tile is read from the answer and not worked out from them.
  view: (r) => {
    const figure = first(r.info)
    const [all, shown] = [figure('inventoryNumber'), figure('shelfNumber')]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '在库总数', value: all },
          { name: '上架总数', value: shown },
          { name: '上架率', value: percent(r.info, 'shelfMix'), digits: 1, unit: '%' },
        ],
      },
      {
        kind: 'ring',
        items: [
          ['未上架率', all - shown],
          ['上架率', shown],
        ],
        unit: '辆',
        icon: 'present',
        colors: PALE_BLUE,
        tall: true,
      },
      {
        title: '区域明细',
        kind: 'table',
        head: ['区域', '在库数', '上架数', '上架率'],
        rows: cells(r.areaInfo, 'areaName', 'inventoryNumber', 'shelfNumber', 'shelfMix'),
      },
    ]
  },
}

export const ZaiKuCarStaMerchan: StatBlock = {
  ask: dealer.isInLibrary,
  view: (r) => {
    const figure = first(r.info)
    // Free places are spaces less cars in stock, so 50 spaces and 30 cars leave 20.
    const [spaces, stock, shown] = [figure('carNumber'), figure('inLibraryNumber'), figure('shelfNumber')]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '车位总数', value: spaces },
          { name: '在库数量', value: stock },
          { name: '上架数量', value: shown },
        ],
      },
      {
        kind: 'ring',
        items: [
          ['上架率', shown],
          ['待用率', spaces - stock],
          ['满库率', stock],
        ],
        unit: '辆',
        icon: 'present',
        tall: true,
      },
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', '入库量', '出库量'],
        rows: cells(r.monthInOut, 'soldDate', 'inventoryNumber', 'stockFinishNumber'),
      },
    ]
  },
}
