/*
 * Shows wholesale cars over a span of time: four totals as tiles, then a ring for where they are
 * sold and one for how many are present. All of it comes from a single list of named figures.
 */
import { wholesaleSaleByManyApp } from '@/api/wholesaleSale'

import { named } from '../readers'
import type { StatBlock } from '../statBlock'
import { BLUE_PALE, PALE_BLUE } from './colors'

export const wholesaleCarStat: StatBlock = {
  period: 'span',
  ask: wholesaleSaleByManyApp,
  view: (r) => {
    const figure = named(r.info, 'wholesaleName', 'wholesaleNumber')
    // The cars not present are the total less these: 50 in all with 20 present leave 30.
    const [inside, everywhere, present] = ['场内批售', '全国批售', '实时在场'].map(figure) as [number, number, number]
    return [
      {
        kind: 'tiles',
        tiles: ['批售总数', '场内批售', '全国批售', '实时在场'].map((name) => ({ name, value: figure(name) })),
      },
      {
        title: '批售地点统计',
        kind: 'ring',
        items: [
          ['场内批售', inside],
          ['全国批售', everywhere],
        ],
        unit: '',
        icon: 'wholesale',
        colors: BLUE_PALE,
      },
      {
        title: '实时在场统计',
        kind: 'ring',
        items: [
          ['未在场', figure('批售总数') - present],
          ['实时在场', present],
        ],
        unit: '',
        icon: 'present',
        colors: PALE_BLUE,
      },
    ]
  },
}
