/*
 * Describes the cars now in stock, for a market or a dealer, with no period to choose. Both sides
 * share the field names, so the side decides only the request, the decimals of the average value,
 * the limit of the rings and whether the chart of new cars appears.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { ringTabs } from '../parts'
import { days, first, pairs } from '../readers'
import type { Pair, Part, StatBlock } from '../statBlock'

/**
 * The order in which the ages are shown, youngest first. The names must match the server's letter
 * for letter, or they lose their place.
 */
const CYCLES = ['1个月内', '1-3个月', '3-6个月', '6-12个月']
/**
 * A name outside the list ranks 4, behind the known ones at 0 to 3. Without this test indexOf
 * would give -1 and put it first. Names of equal rank keep the server's order, as sort is stable.
 */
const rank = ([name]: Pair) => (CYCLES.includes(name) ? CYCLES.indexOf(name) : CYCLES.length)

/** What the cars in stock are like. */
const block = (side: 'market' | 'dealer'): StatBlock => ({
  ask: side === 'market' ? market.isInVehicle : dealer.isInVehicle,
  view: (r) => {
    const figure = first(r.info)
    const count = 'inventoryNumber'
    // Made for both sides but placed among the parts for markets only.
    const entered: Part = { title: '新增在库', ...days(r.newInfo, 'soldDate', [['新增', count, '辆']]) }
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '在库总数', value: figure(count) },
          { name: '车辆均值(万)', value: figure('stockFinishAverage'), digits: side === 'market' ? 1 : 0 },
          { name: '平均库龄', value: figure('storageAge') },
        ],
      },
      ...(side === 'market' ? [entered] : []),
      {
        title: '库龄周期',
        kind: 'shares',
        items: pairs(r.cycleInfo, 'cycleName', count).sort((a, b) => rank(a) - rank(b)),
        unit: '辆',
      },
      { title: '在库品牌Top5', kind: 'bars', rows: pairs(r.brandInfo, 'brandName', count) },
      { title: '在库车系Top5', kind: 'bars', rows: pairs(r.seriesInfo, 'seriesName', count) },
      ringTabs('库内数据', '辆', side === 'market' ? 10 : Infinity, [
        ['类型', 'type', r.carTypeInfo, 'carType', count],
        ['车价', 'price', r.carPriceInfo, 'inventoryName', count],
        ['颜色', 'color', r.carColorInfo, 'exteriorColorName', count],
        ['车龄', 'age', r.carAgeInfo, 'inventoryName', count],
        // The server writes this name so.
        ['排量', 'engine', r.caDispInfo, 'inventoryName', count],
      ]),
    ]
  },
})

export const ZaiKuAnalyse = block('market')
export const ZaiKuAnalyseMerchan = block('dealer')
