import type { Ask } from '../ask'
import { dice, today } from '../make'
import { inScope } from '../rights'
import { cars } from './cars'
import { markets } from './markets'
import { merchantsOf } from './merchants'

/** How often one page was used in one way on a day, and by how many people. */
export interface Use {
  marketId: string
  /** Whose cars or shop drew it. */
  merchantId: string | undefined
  page: string
  /** Visit "0", call "1", consultation "2", share "3", follow "4". */
  operation: string
  /** The channel. */
  source: string
  /** Where the people came from. */
  origin: string
  role: string
  /** "1" the market's shop, "2" a dealer's. */
  shop: string
  byDealer: boolean
  times: number
  people: number
}

const PAGES = [
  '微店首页',
  '车辆列表',
  '车辆详情',
  '店铺介绍',
  '预约看车',
  '车辆估价',
  '过户指南',
  '检测报告',
  '金融方案',
  '联系我们',
  '新车到店',
  '活动专场',
  '寄售服务',
  '收藏夹',
]
const ORIGINS = ['朋友圈', '好友分享', '扫码进入', '搜索', '公众号', '短信链接', '附近车源']
const ROLES = ['车商端', '车商端', '车商端', '市场端', '市场端', '集团端', '代办端', '访客']
const OPERATIONS = [...'000000001123344']
const CHANNELS = [...'0011111129']

function ofDay(marketId: string, day: string): Use[] {
  const { number, pick, chance } = dice(`usage ${marketId} ${day}`)
  const merchants = merchantsOf(marketId)
  return Array.from({ length: merchants.length * 30 }, () => {
    const people = number(0, 5)
    return {
      marketId,
      merchantId: pick(merchants).merchantId,
      page: pick(PAGES),
      operation: pick(OPERATIONS),
      source: pick(CHANNELS),
      origin: pick(ORIGINS),
      role: pick(ROLES),
      shop: chance(60) ? '2' : '1',
      byDealer: chance(45),
      people,
      times: people ? people + number(0, 5) : 0,
    }
  })
}

const dayOf = ({ body }: Ask) => String(body.startTime ?? today()).slice(0, 10)
const marketsOf = ({ user, body }: Ask) =>
  markets.rows.filter((market) => inScope(user, market) && (!body.marketId || body.marketId === market.marketId))

/** The uses that a query means. */
export function uses(ask: Ask): Use[] {
  const { operationType, operationSource } = ask.body
  const day = dayOf(ask)
  if (day > today()) return []
  return marketsOf(ask)
    .flatMap(({ marketId }) => ofDay(marketId, day))
    .filter((use) => inScope(ask.user, use))
    .filter(
      ({ operation, source }) =>
        (!operationType || operation === operationType) && (!operationSource || source === operationSource),
    )
}

/** Times and people by page, origin or role, the most used first. */
export function usesBy(rows: Use[], field: 'page' | 'origin' | 'role') {
  const sums = new Map<string, { name: string; times: number; people: number }>()
  for (const row of rows) {
    const sum = sums.get(row[field]) ?? { name: row[field], times: 0, people: 0 }
    sums.set(row[field], { ...sum, times: sum.times + row.times, people: sum.people + row.people })
  }
  return [...sums.values()].sort((a, b) => b.people - a.people)
}

/** The cars that drew most attention. Few know of the short-video channel, and one car there has no picture. */
export function wantedCars(ask: Ask) {
  const { operationType = '0', operationSource } = ask.body
  const day = dayOf(ask)
  const ids = new Set(marketsOf(ask).map(({ marketId }) => marketId))
  const offered = cars.rows.filter((car) => ids.has(car.marketId) && car.state === '1' && inScope(ask.user, car))
  const few = operationSource === '9'
  return day > today()
    ? []
    : offered
        .map((car) => {
          const { number } = dice(`heat ${car.id} ${day} ${operationType} ${operationSource ?? ''}`)
          const people = number(0, operationType === '0' ? 40 : 9)
          return { car, people, times: people + (people && number(0, people)) }
        })
        .filter(({ people }) => people)
        .sort((a, b) => b.people - a.people)
        .slice(0, few ? 2 : 36)
        .map(({ car, ...counts }, index) => ({
          ...counts,
          title: `${car.seriesName} ${car.styleName}`,
          // The last one has been sold since.
          id: index === 7 ? null : car.id,
          picture: few && index === 1 ? '' : (car.displayImgUrl.split(',')[0] ?? ''),
        }))
}
