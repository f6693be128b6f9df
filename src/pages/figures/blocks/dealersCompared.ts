import * as market from '@/api/infoMarket'

import { average, cells, named, pairs, share, wan } from '../readers'
import type { Answer, Pair, Part, StatBlock } from '../statBlock'
import { PALE_BLUE } from './colors'

/** The dealers with most and fewest of something. */
const topLast = (title: string, top: Pair[], last: Pair[], percent?: true): Part => ({
  title,
  kind: 'tabs',
  tabs: [
    ['Top10', { kind: 'bars', rows: top, percent }],
    ['Last10', { kind: 'bars', rows: last, percent }],
  ],
})

/** Who takes part, and who does not. */
const taking = (name: string, dealers: number, otherName: string, all: number): Part => ({
  kind: 'ring',
  items: [
    [name, dealers],
    [otherName, all - dealers],
  ],
  unit: '个',
  icon: 'out',
  colors: PALE_BLUE,
})

/** Passed inspections in percent, the best first in either list. */
const passRates = (list: Answer[string]) =>
  cells(list, 'merchantName', 'merchantPassNumber', 'merchantNumber')
    .map(([name, passed, tested]) => [String(name ?? '-'), share(Number(passed), Number(tested))] as const)
    .sort(([, a], [, b]) => b - a)
    .map((row): Pair => [...row])

export const dealerStatics: StatBlock = {
  period: 'month',
  ask: market.isTestingMerchant,
  view: (r) => {
    const [name, count] = ['merchantName', 'merchantNumber'] as const
    const figure = named(r.info, name, count)
    const [all, tested] = [figure('合作⻋商'), figure('检测⻋商')]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '合作⻋商', value: all },
          { name: '检测⻋商', value: tested },
          { name: '检测车商占比', value: share(tested, all), digits: 1, unit: '%' },
          { name: '平均检测量', value: average(figure('检测⻋数'), tested), digits: 1 },
        ],
      },
      taking('检测车商', tested, '未检测车商', all),
      topLast('检测量', pairs(r.isTestingTop, name, count), pairs(r.isTestingLast, name, count)),
      topLast('检测通过率', passRates(r.isTestingMixTop), passRates(r.isTestingMixLast), true),
      {
        title: '车商明细',
        kind: 'table',
        head: ['车商', '检测量', '通过率'],
        rows: cells(r.isMerchantInfo, name, count, 'merchantNumberAuthMix'),
      },
    ]
  },
}

export const dealerStaticsLib: StatBlock = {
  ask: market.isKuRongMerchant,
  view: (r) => {
    const figure = named(r.info, 'kurongName', 'kurongNumber')
    const [all, pledging] = [figure('合作⻋商'), figure('抵押⻋商')]
    const ranked = (list: Answer[string]) => pairs(list, 'merchantName', 'kurongNumber')
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '合作车商', value: all },
          { name: '抵押车商', value: pledging },
          { name: '库融车商占比', value: share(pledging, all), digits: 1, unit: '%' },
          { name: '平均库融金额(万)', value: wan(average(figure('库融金额'), pledging)), digits: 1 },
        ],
      },
      taking('抵押车商', pledging, '非抵押车商', all),
      topLast('抵押订单', ranked(r.applyOrderTop), ranked(r.applyOrderLast)),
      topLast('抵押车辆', ranked(r.applyCarTop), ranked(r.applyCarLast)),
      topLast('待还款金额', ranked(r.backMoneyTop), ranked(r.backMoneyLast)),
      {
        title: '车商明细',
        kind: 'table',
        head: ['车商', '抵押订单', '抵押车辆', '待还款(万)'],
        rows: cells(r.merchantInfo, 'merchantName', 'kurongNumber', 'kurongCarNumber', 'kurongAmount'),
      },
    ]
  },
}
