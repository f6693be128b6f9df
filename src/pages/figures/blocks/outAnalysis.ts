/*
 * Describes the cars that left the stock in the chosen month. One recipe serves both sides: the
 * side picks the request, then the field names, captions and decimals that differ between the two
 * answers. Totals come first, then the daily chart, the leading brands and series, and rings for
 * the kinds of car.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { ringTabs } from '../parts'
import { cells, days, first, pairs } from '../readers'
import type { Part, StatBlock } from '../statBlock'

/** What the cars were like that left the stock in a month. The server gives prices in ten thousand yuan. */
const block = (side: 'market' | 'dealer'): StatBlock => ({
  period: 'month',
  ask: side === 'market' ? market.isOutVehicle : dealer.isOutVehicle,
  view: (r, q) => {
    const figure = first(r.info)
    const count = 'stockOutNumber'
    // Decided once here, since the answers differ in many places below.
    const ofMarket = side === 'market'
    // Age and size have other names in the dealers' answer.
    const [name, number] = ofMarket ? ['stockOutName', count] : ['inventoryName', 'inventoryNumber']
    // A function, so that the table is built for markets alone; dealers' blocks end with the
    // rings.
    const areas = (): Part => ({
      title: '区域明细',
      kind: 'table',
      head: ['区域', '出库数', '出库均价(万)', '出库金额(万)'],
      rows: cells(r.carAreaInfo, 'areaName', count, 'stockOutAverage', 'stockOutAmount'),
    })
    // The limit passed to the rings is 10 for markets and Infinity, so none, for dealers. Colours
    // are counted in inventoryNumber on both sides, unlike type and price, which use
    // stockOutNumber.
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '出库总数', value: figure(count) },
          { name: '出库均价(万)', value: figure('stockOutAverage'), digits: 1 },
          { name: '周转周期', value: figure('stockOutCycle'), digits: ofMarket ? 0 : 1 },
          { name: '出库金额(万)', value: figure('stockOutAmount'), digits: ofMarket ? 2 : 1 },
        ],
      },
      { title: '新增出库', ...days(r.newInfo, 'soldDate', [['新增', count, '辆']], q.startTime?.slice(0, 7)) },
      { title: ofMarket ? '出库品牌Top5' : '出库品牌', kind: 'bars', rows: pairs(r.brandInfo, 'brandName', count) },
      { title: ofMarket ? '出库车系Top5' : '出库车系', kind: 'bars', rows: pairs(r.seriesInfo, 'seriesName', count) },
      ringTabs('出库数据', '辆', ofMarket ? 10 : Infinity, [
        ['类型', 'type', r.carTypeInfo, 'carType', count],
        ['车价', 'price', r.carPriceInfo, 'stockOutName', count],
        ['颜色', 'color', r.carColorInfo, 'exteriorColorName', 'inventoryNumber'],
        ['车龄', 'age', r.carAgeInfo, name, number],
        ['排量', 'engine', r.carDispInfo, name, number],
      ]),
      ...(ofMarket ? [areas()] : []),
    ]
  },
})

export const chuRuAnalyse = block('market')
export const chuRuAnalyseMerchan = block('dealer')
