import * as market from '@/api/infoMarket'

import { barTabs } from '../parts'
import { average, cells, first, named, pairs, percent, share } from '../readers'
import type { StatBlock } from '../statBlock'
import { BLUE_PALE, PALE_BLUE } from './colors'

const name = 'merchantName'

/** Which dealers entered cars in a month, and what they hold. */
export const MechanSta: StatBlock = {
  period: 'month',
  ask: market.isInMerchant,
  view: (r) => {
    const figure = first(r.info)
    const [all, entering] = [figure('joinMerchant'), figure('inMerchant')]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '合作车商', value: all },
          { name: '入库车商', value: entering },
          { name: '入库车商占比', value: percent(r.info, 'inMerchantMix'), digits: 2, unit: '%' },
          { name: '平均入库量', value: Math.ceil(figure('inMerchantAvg')) },
        ],
      },
      {
        kind: 'ring',
        items: [
          ['未入库车商', all - entering],
          ['入库车商', entering],
        ],
        unit: '个',
        icon: 'dealers',
        colors: PALE_BLUE,
      },
      barTabs(
        '入库车商',
        ['入库Top5', pairs(r.inTop, name, 'inMerchantNumber')],
        ['入库Last5', pairs(r.inLast, name, 'inMerchantNumber')],
      ),
      barTabs(
        '车商数据',
        ['车位数Top10', pairs(r.vehiclesTop, name, 'rentalsNumber')],
        ['在库数Top10', pairs(r.inventoryTop, name, 'inventoryNumber')],
        ['上架数Top10', pairs(r.shelfTop, name, 'shelfNumber')],
      ),
      {
        title: '车商明细',
        kind: 'table',
        head: ['车商', '车位数', '在库数', '上架数'],
        rows: cells(r.posInfo, name, 'rentalsNumber', 'inventoryNumber', 'shelfNumber'),
      },
    ]
  },
}

/** Which dealers had cars leave in a month, and how many they transferred. */
export const mechantSta: StatBlock = {
  period: 'month',
  ask: market.isOutMerchant,
  view: (r) => {
    const count = 'merchantNumber'
    const figure = named(r.info, name, count)
    const [all, out] = [figure('合作⻋商'), figure('出库⻋商')]
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '合作车商', value: all },
          { name: '出库车商', value: out },
          { name: '出库车商占比', value: share(out, all), digits: 1, unit: '%' },
          { name: '平均出库量', value: average(figure('出库⻋量'), out) },
        ],
      },
      {
        kind: 'ring',
        items: [
          ['出库车商', out],
          ['未出库车商', all - out],
        ],
        unit: '个',
        icon: 'dealers',
        colors: BLUE_PALE,
      },
      barTabs(
        '出库车商',
        ['出库Top5', pairs(r.infoOutTop, name, count)],
        ['出库Last5', pairs(r.infoOutLast, name, count)],
      ),
      barTabs(
        '过户车商',
        ['过户Top5', pairs(r.infoTransferTop, name, count)],
        ['过户Last5', pairs(r.infoTransferLast, name, count)],
      ),
    ]
  },
  pages: {
    title: '车商明细',
    head: ['车商', '在库数', '出库数', ['过户数', 0]],
    fields: [name, 'inventoryNumber', 'stockOutNumber', 'invoiceNumber'],
    ask: market.getOutMerchantByMarketId,
  },
}
