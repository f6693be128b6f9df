import * as marketing from '@/api/infoMarketing'
import * as wholesale from '@/api/wholesaleSale'
import type { PageAsk, Reply } from '@/server/request'
import { merchantSide } from '@/session/power'

import type { OwnBlock } from '../allBlocks'
import type { Answer, Page } from '../statBlock'
import UsageBlock from './UsageBlock.vue'

export type DayAsk = (q: marketing.DayQuery) => Promise<Reply<Answer> | undefined>
export type DayPages = (q: marketing.DayQuery & PageAsk) => Promise<Reply<Page> | undefined>

/** How pages were used on a day: totals, then for each kind of use where it came from and which pages drew it. */
export interface Usage {
  /** Can be narrowed to a channel. */
  channels: boolean
  /** Rows of tiles; a caption is the name of its figure. */
  tiles: string[][]
  totals: DayAsk
  split: { title: string; list: string; name: string }
  /** How the counts of a row begin: `visitNumber` and `visitPeopleNumber`. */
  count: 'visit' | 'operation'
  tabs: UsageTab[]
}
export interface UsageTab {
  name: string
  /** What the columns call it, when not by the tab's name. */
  word?: string
  type: '0' | '1' | '2' | '3' | '4' | null
  icon: 'eye' | 'phone' | 'message' | 'share' | 'heart'
  split: DayAsk
  pages: DayPages
  /** False: only times are counted. */
  people?: false
}

const ownBlock = (block: Usage): OwnBlock => ({ component: UsageBlock, props: { block } })

const SHOP_TILES = [
  ['访问次数', '访问人数', '拨打次数', '拨打人数'],
  ['咨询次数', '咨询人数', '分享次数', '分享人数'],
]
const VISIT = { name: '访问', type: '0', icon: 'eye' } as const
const CALL = { name: '拨打', type: '1', icon: 'phone' } as const
const QUESTION = { name: '咨询', type: '2', icon: 'message' } as const
const SHARE = { name: '分享', type: '3', icon: 'share' } as const
const FOLLOW = { name: '关注', type: '4', icon: 'heart' } as const

const ofShop = { split: marketing.isWechatByMany, pages: marketing.wechatManyByInfo }
export const microShopDataStat = ownBlock({
  channels: true,
  tiles: SHOP_TILES,
  totals: marketing.isWechatByMany,
  split: { title: '来源统计', list: 'sourceInfo', name: 'sourceType' },
  count: 'visit',
  tabs: [VISIT, CALL, QUESTION, SHARE].map((tab) => ({ ...tab, ...ofShop })),
})

const ofDealers = { split: marketing.infoByMany, pages: marketing.selectOtherByMany }
export const merchantMicroShopStat = ownBlock({
  channels: true,
  tiles: SHOP_TILES,
  totals: marketing.summaryMerchant,
  split: { title: '来源统计', list: 'info', name: 'sourceType' },
  count: 'visit',
  tabs: [
    {
      name: '⻋商分享',
      word: '分享',
      type: null,
      icon: 'share',
      split: marketing.shareByMerchant,
      pages: marketing.selectShareByMerchant,
      people: false,
    },
    ...[VISIT, CALL, QUESTION].map((tab) => ({ ...tab, ...ofDealers })),
    { ...SHARE, split: marketing.shareByUnMerchant, pages: marketing.selectShareByUnMerchant },
  ],
})

/** Dealers see their own side alone, when the server tells it. */
async function byRole(q: marketing.DayQuery) {
  const reply = await wholesale.buriedPointByRoleApp(q)
  const rows = [reply?.result?.info ?? []].flat()
  const own = rows.filter(({ operationRole }) => operationRole === '车商端').slice(0, 1)
  return reply && own.length && merchantSide() ? { ...reply, result: { info: own } } : reply
}
const ofPages = { split: byRole, pages: wholesale.buriedPointByManyRole }
export const buridPointsDataStat = ownBlock({
  channels: false,
  tiles: [
    ['访问次数', '访问人数'],
    ['拨打次数', '拨打人数', '关注次数', '关注人数'],
  ],
  totals: wholesale.buriedPointByManyApp,
  split: { title: '角色统计', list: 'info', name: 'operationRole' },
  count: 'operation',
  tabs: [VISIT, CALL, FOLLOW].map((tab) => ({ ...tab, ...ofPages })),
})
