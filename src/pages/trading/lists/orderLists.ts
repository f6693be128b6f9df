import type { Codes } from '@/common/codes'
import { optionsOf } from '@/common/codes'
import { me } from '@/session/me'
import type { Ledger } from '@/shared/trading/dealRoute'

import { BUY_STATES, SELL_STATES } from '../codes'

type Text = string | null
export type Kind = 'buy' | 'sell'

export interface OrderQuery {
  marketId: Text
  marketName: Text
  relationId: Text
  merchantId: Text
  merchantName: Text
  orderType: '0' | '1'
  vin: Text
  orderNum: Text
  brandName: Text
  seriesName: Text
  startTime: Text
  endTime: Text
  /** The state; each ledger looks at its own field. */
  buyOrderStatus?: Text
  carStatus?: Text
  saleOrderStatus?: Text
  sellCarStatus?: Text
}
type StateKey = 'buyOrderStatus' | 'carStatus' | 'saleOrderStatus' | 'sellCarStatus'

/** Stands for every state; the server wants nothing then. */
export const ALL = 'all'

export const startQuery = (kind: Kind): OrderQuery => ({
  marketId: me.marketId,
  marketName: me.marketName,
  relationId: me.merchantId,
  merchantId: me.merchantId,
  merchantName: null,
  orderType: kind === 'buy' ? '0' : '1',
  vin: '',
  orderNum: '',
  brandName: null,
  seriesName: null,
  startTime: null,
  endTime: null,
})

interface States {
  key: StateKey
  options: Codes
}
const all = (states: Codes): Codes => [[ALL, '全部'], ...states]
const STATES: Record<Kind, Record<Ledger, States>> = {
  buy: {
    0: { key: 'buyOrderStatus', options: all(optionsOf(BUY_STATES[0])) },
    1: { key: 'carStatus', options: all(optionsOf(BUY_STATES[1])) },
  },
  sell: {
    0: { key: 'saleOrderStatus', options: all(optionsOf(SELL_STATES[0])) },
    1: { key: 'sellCarStatus', options: all(optionsOf(SELL_STATES[1])) },
  },
}

/** Words by which an opener asks for one state. Those of the bank bring their own options. */
const WORDS: Record<string, { key: StateKey; code: string; name?: string }> = {
  daishougou: { key: 'carStatus', code: '1' },
  zaishou: { key: 'carStatus', code: '2' },
  zaishou_inbank: { key: 'saleOrderStatus', code: 'zaishou', name: '在售' },
  daixiaoshou: { key: 'sellCarStatus', code: '1' },
  yishou: { key: 'sellCarStatus', code: '2' },
  yishou_inbank: { key: 'saleOrderStatus', code: '2', name: '已售' },
}

/** The states that a list offers, and the one that it starts with. */
export function statesOf(kind: Kind, ledger: Ledger, word?: string): States & { code: string } {
  const asked = WORDS[word ?? '']
  const own = STATES[kind][ledger]
  if (asked?.name && ledger === '0') return { ...asked, options: all([[asked.code, asked.name]]) }
  return { ...own, code: asked?.key === own.key ? asked.code : ALL }
}

/** The online ledger knows by its state when a car went on sale and when it was sold. */
export function asked(query: OrderQuery, ledger: Ledger): object {
  const { startTime, endTime, ...rest } = query
  const state = Object.fromEntries(Object.entries(rest).map(([key, value]) => [key, value === ALL ? null : value]))
  const { carStatus, sellCarStatus } = state
  const plain = { ...state, startTime, endTime }
  if (ledger === '0' || !startTime || !endTime) return plain
  const none = { ...state, startTime: null, endTime: null }
  if (query.orderType === '0' && carStatus === '2')
    return { ...none, onSaleStartTime: startTime, onSaleEndTime: endTime }
  if (query.orderType === '0' ? carStatus === '4' : sellCarStatus === '2')
    return { ...none, salesStartTime: startTime, salesEndTime: endTime }
  return plain
}
