import * as marketing from '@/api/infoMarketing'
import * as wholesale from '@/api/wholesaleSale'

import type { OwnBlock } from '../allBlocks'
import HeatBlock from './HeatBlock.vue'
import type { DayAsk, DayPages } from './usage'

/** The cars that drew most attention on a day. */
export interface Heat {
  /** Can be narrowed to a channel. */
  channels: boolean
  /** Names and codes of the kinds of attention. */
  tabs: [name: string, type: string][]
  /** The first three. */
  top: DayAsk
  list: 'info' | 'topInfo'
  picture: 'sharePath' | 'imgUrl'
  pages: DayPages
}

const ownBlock = (block: Heat): OwnBlock => ({ component: HeatBlock, props: { block } })

export const carHotStatInMarketing = ownBlock({
  channels: true,
  tabs: [
    ['访问', '0'],
    ['分享', '3'],
    ['关注', '4'],
    ['拨打', '1'],
    ['咨询', '2'],
  ],
  // By visits, whatever the list below counts.
  top: (query) => marketing.isWechatCarByMany({ ...query, operationType: '0' }),
  list: 'info',
  picture: 'sharePath',
  pages: marketing.selectWechatCarByMany,
})

export const carHotStat = ownBlock({
  channels: false,
  tabs: [
    ['访问', '0'],
    ['拨打', '1'],
    ['关注', '4'],
  ],
  top: wholesale.buriedPointHeatByMany,
  list: 'topInfo',
  picture: 'imgUrl',
  pages: wholesale.heatByMany,
})
