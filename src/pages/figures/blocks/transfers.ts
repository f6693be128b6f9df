/*
 * Shows the month's and the day's transfers of ownership: for a whole market in one block, and for
 * a single dealer or agency in two that share a recipe. Figures are looked up by name in
 * transferMany, and money passes through wan before it reaches a tile. The rings by kind are
 * common to all three blocks.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'
import { nowDateList } from '@/common/dateLists'

import { ringTabs } from '../parts'
import { average, cells, days, named, wan } from '../readers'
import type { Answer, StatBlock, Tip } from '../statBlock'

/**
 * This field holds the number in the named figures, the rings and the daily trend alike.
 */
const count = 'invoiceNumber'
/** Rings of the month's transfers. */
const kinds = (r: Answer, most: number) =>
  ringTabs('本月过户数据', '辆', most, [
    ['业务类型', 'type', r.monthBusinessType, 'invoiceName', count],
    ['车辆类型', 'present', r.monthVehicleType, 'vehicleType', count],
    ['票据来源', 'receipt', r.monthSourceType, 'source', count],
    ['过户价格', 'price', r.monthTransferPrice, 'source', count],
  ])

export const TransferStatis: StatBlock = {
  // The present month, as of each question: the page lives for days.
  ask: ({ marketId }) => {
    // Worked out inside the question, not when the module loads; otherwise a page left open into
    // June would go on asking for May. The first entry of the list is taken as the present month.
    const { startTime, endTime } = nowDateList()[0]!
    return market.isMarketTransfer({ marketId, startTime, endTime })
  },
  // The tip numbers choose the explanation shown with a caption, and a table head takes one as the
  // second item of its pair.
  view: (r) => {
    const figure = named(r.transferMany, 'invoiceName', count)
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '过户量', value: figure('本月过户量'), tip: 3 },
          { name: '商户过户量', value: figure('本月商户过户'), tip: 2 },
          { name: '本月交易额(万)', value: wan(figure('本月交易额')), digits: 1 },
          { name: '本月过户收入(万)', value: wan(figure('本月过户收入')) },
        ],
      },
      {
        kind: 'tiles',
        tiles: [
          { name: '今日过户量', value: figure('今日过户量'), tip: 0 },
          { name: '今日商户过户量', value: figure('今日商户过户'), tip: 1 },
        ],
      },
      {
        title: '本月趋势图',
        ...days(r.monthTrend, 'soldDate', [
          ['过户量', count, '辆'],
          ['商户过户量', 'invoiceMerchant', '辆'],
        ]),
      },
      kinds(r, 10),
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', ['过户量', 0], ['商户过户量', 1]],
        rows: cells(r.monthInOut, 'soldDate', count, 'invoiceMerchant'),
      },
    ]
  },
}

/** The transfers of one dealer or agency. */
const ofOne = (ask: StatBlock['ask'], tip: Tip): StatBlock => ({
  // Passes on the market alone, so anything else in the query does not reach the server.
  ask: ({ marketId }) => ask({ marketId }),
  view: (r) => {
    const figure = named(r.transferMany, 'invoiceName', count)
    // The amount is converted first, so the average price is in ten thousands as well: 1,200,000
    // over 8 transfers gives 120, then 15.
    const [transfers, amount] = [figure('本月过户量'), wan(figure('本月交易额'))]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '本月过户量', value: transfers, tip },
          { name: '本月交易额(万)', value: amount, digits: 1 },
          { name: '本月成交均价(万)', value: average(amount, transfers), digits: 1 },
        ],
      },
      {
        kind: 'tiles',
        tiles: [
          { name: '今日过户量', value: figure('今日过户量'), tip },
          { name: '今日交易额(万)', value: wan(figure('今日交易额')), digits: 1 },
        ],
      },
      { title: '本月趋势图', ...days(r.monthTrend, 'soldDate', [['过户量', count, '辆']]) },
      kinds(r, Infinity),
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', ['过户量', tip], '交易额(万)'],
        rows: cells(r.monthInOut, 'soldDate', 'inventoryNumber', 'inventoryAmount'),
      },
    ]
  },
})
/**
 * The two differ in the request and in the tip, which goes to the month's tile, today's tile and
 * the table head.
 */
export const TransferStatisMerchan = ofOne(dealer.isMerchantTransfer, 1)
export const transStaticsAgenda = ofOne(dealer.isAgencyTransfer, 0)
