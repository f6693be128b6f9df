import { pick } from '@/common/pick'

import { hexId } from '../make'
import { table } from '../tables'
import { markets } from './markets'

export interface Merchant {
  merchantId: string
  marketId: string
  marketName: string
  /** The name on its sign. */
  merchantName: string
  merchantAbbreviation: string
  /** Short and registered name, as pickers take them: "宏达名车[宏达汽车贸易有限公司]". */
  merchantArr: string
  respoName: string
  respoPhone: string
  merchantPhone: string
  merchantAddress: string
  logoImgUrl: string
}

const NAMES: Record<string, string> = {
  // The first is the one that the accounts merchan and merchanstaff belong to.
  671: '宏达名车 鸿运汽车 金轮车行 骏驰名车 老李&小王名车行 8号车库 华盛汽车 天誉名车 益品好车 诚信二手车 博远汽车 万顺车行',
  caf: '海港名车 顺达汽车 车之家 北仑好车 瑞丰名车',
  fb9: '浦江汽车 申宝名车 东方车行 沪通好车',
  '2ae': '紫金名车 钟山汽车 玄武车行',
  bf1: '太行汽车 燕赵名车 正定车行',
  453: '趵突名车 历山汽车 大明车行',
  d25: '会稽汽车 鉴湖名车 越州好车 兰亭汽车 稽山车行 沈园名车',
  dlh: '渤海名车 港湾汽车 棒棰岛车行',
  feb: '海河名车 津门汽车',
  f2f: '逍遥津名车',
  '9b8': '锦里汽车',
  '09b': '丰台名车',
}

export const merchants = table<Merchant>('merchantId', () =>
  markets.rows.flatMap(({ marketId, marketName, city }) =>
    (NAMES[marketId]?.split(' ') ?? []).map((name, index) => ({
      merchantId: hexId('merchant', marketId, name),
      marketId,
      marketName,
      merchantName: name,
      merchantAbbreviation: name,
      merchantArr: `${name}[${city.replace('市', '')}${name.replace(/名车行?$|车行$|好车$|汽车$/, '')}汽车销售有限公司]`,
      respoName: '王建国 李晓明 陈志强 周丽华 吴海燕'.split(' ')[index % 5] ?? '',
      respoPhone: `1385710${String(1000 + index * 37 + marketId.charCodeAt(0)).slice(-4)}`,
      merchantPhone: `0571-8801${6800 + index}`,
      merchantAddress: `${city}${marketName}${'ABCD'[index % 4]}区${index + 1}号`,
      logoImgUrl: `/host/merchants/${encodeURIComponent(name)}.png`,
    })),
  ),
)

export const merchantsOf = (marketId: unknown) => merchants.rows.filter((merchant) => merchant.marketId === marketId)

/** What a record says of its merchant. */
export const ofMerchant = (merchant: Merchant) =>
  pick(merchant, 'marketId marketName merchantId merchantName respoName respoPhone')

/**
 * Who is who, by the place of a merchant in his market. Market 671 has all twelve, each with an account:
 *
 *   1       merchan                  in order everywhere
 *   2       merchanother             the newcomer: nothing applied for, nothing paid in, no right left
 *   3 - 12  merchan3 to merchan12    one condition each from every area
 *
 * An area adds a line here, and asks `conditionOf('portal', merchantId)`: nothing means in order.
 */
export const conditions = {
  /** Money on account at the market. */
  member: { 2: 'none', 3: 'no money', 4: 'none' },
  /** What an invoice takes from that money. */
  invoiceFee: { 5: 'free', 6: 'not vip', 7: 'no type', 8: 'closed', 9: 'no price' },
  /** Orders of gifts. */
  gifts: { 3: 'no cancel' },
  /** At the outside car portal. */
  portal: { 2: 'no account', 3: 'no representative', 5: 'not bound' },
  /** At the outside dealer tool. */
  tool: { 2: 'none', 5: 'none' },
  /** The right to sell wholesale. */
  wholesale: { 2: 'expired' },
  /** On the dealer platform. */
  trading: {
    2: 'none',
    3: 'no card',
    4: 'no password',
    5: 'rejected',
    6: 'little money',
    7: 'two firms',
    8: 'applied',
    9: 'no account',
    10: 'registered',
    11: 'to correct',
    12: 'closing',
  },
  /** Who is called about a car. */
  contacts: { 2: 'two main', 3: 'no main', 4: 'nobody', 6: 'no phone' },
} as const satisfies Record<string, Partial<Record<number, string>>>

type Conditions = typeof conditions
type Condition<A extends keyof Conditions> = Conditions[A][keyof Conditions[A]]
export function conditionOf<A extends keyof Conditions>(area: A, merchantId: unknown) {
  const merchant = merchants.find(merchantId)
  const place = merchant ? merchantsOf(merchant.marketId).indexOf(merchant) + 1 : 0
  const places: Partial<Record<number, string>> = conditions[area]
  return places[place] as Condition<A> | undefined
}

/** A part of the market's ground that a merchant rents. */
export interface ContractArea {
  bindAreaId: string
  areaId: string
  areaName: string
  marketId: string
  merchantId: string
  /** How many cars may stand there. */
  rentalsNumber: number
}

/** Five areas share a letter. */
export const areaNameAt = (index: number) => `${'ABCDE'[Math.floor(index / 5)]}${(index % 5) + 1}区`

/** Most merchants rent one area, the first several of which one is full, the last of a market none. */
export const contractAreas = table<ContractArea>('bindAreaId', () =>
  markets.rows.flatMap(({ marketId }) => {
    const renting = merchantsOf(marketId)
    return renting.flatMap(({ merchantId }, index) => {
      const count = index === 0 ? 3 : index === renting.length - 1 ? 0 : 1
      return Array.from({ length: count }, (_, place) => {
        const areaName = areaNameAt(index ? index + 2 : place)
        const id = hexId('area', marketId, index, place)
        return {
          bindAreaId: id,
          areaId: id,
          areaName,
          marketId,
          merchantId,
          // The second one is as large as its cars are many.
          rentalsNumber: place === 1 ? 0 : 40,
        }
      })
    })
  }),
)

export interface Agency {
  agencyId: string
  agencyName: string
  marketId: string
  marketName: string
}

export const agencies = table<Agency>('agencyId', () =>
  markets.rows.flatMap(({ marketId, marketName }) =>
    // One market has a single agency.
    ['快捷代办', '安心过户服务部'].slice(0, marketId === 'f2f' ? 1 : 2).map((agencyName) => ({
      agencyId: hexId('agency', marketId, agencyName),
      agencyName,
      marketId,
      marketName,
    })),
  ),
)
