import { ref } from 'vue'

import type { Car } from '@/api/car'
import type { State } from '@/common/codes'
import { chooseBrand } from '@/composables/pickers'
import type { FilterMenu } from '@/composables/useFilters'
import { choose } from '@/frame'
import type { Query } from '@/frame/query'
import { aboveMarkets, marketSide, merchantSide } from '@/session/power'
import { SORTS as STOCK_SORTS } from '@/shared/car/carCodes'
import { Wholesale } from '@/shared/car/carRules'

const mark = (isSet: unknown, label: string, tone: State['tone'] = 'idle') => (isSet ? [{ label, tone }] : [])
/** What else is known of a stock car, beside its name. Merchants learn nothing of the black list, but where all do. */
export const carMarks = (car: Car, all = false): State[] => [
  ...mark(car.soucheCarId || car.fengcheCarId, '大风车'),
  ...mark(car.autohomeCarId, '之家', 'notice'),
  ...mark(car.frozenStatus === '1', '已冻结', 'notice'),
  ...mark(car.isCarType === '2', '指标'),
  ...mark(Wholesale(car, 'invalid'), '批售失效'),
  ...mark(Wholesale(car, 'valid'), '批售', 'done'),
  ...mark(car.blackCar && (all || !merchantSide()), '黑名单', 'refused'),
]

export const SORTS = [[null, '默认排序'], ...STOCK_SORTS] as const
/** As the platforms' own lists sort. */
export const PLATFORM_SORTS = [
  ['4', '价格最低'],
  ['3', '价格最高'],
  ['6', '里程最少'],
  ['5', '车龄最短'],
] as const
/** One field as the options of a menu. */
export const optionsFor = <Q>(
  key: keyof Q & string,
  codes: readonly (readonly [code: string | null, name: string])[],
) => codes.map(([code, label]) => ({ label, write: { [key]: code } as Partial<Q> }))
export const bands = (names: readonly string[]) => names.map((name, index) => [String(index + 1), name] as const)

interface Branded {
  brandName?: string | null
  seriesName?: string | null
}
export const brandMenu = <Q extends Branded>(): FilterMenu<Q> => ({
  title: '品牌',
  pick: () => chooseBrand({ selectType: 0 }) as Promise<Partial<Q> | undefined>,
})

interface Owned {
  marketId?: string | null
  marketName?: string | null
  merchantId?: string | null
  relationId?: string | null
}
interface Chosen {
  marketId?: string | null
  marketName?: string | null
  merchantId?: string | null
  merchantName?: string | null
}
const MERCHANTS = '/pages/common/sMerchanList/sMerchanList'
/** A market and, where the user goes on to one, a merchant of it. */
export async function pickOwner(picker: Query = {}) {
  const chosen = await choose<Chosen | null>('/pages/common/seMarketList/seMarketList', { goMerchant: 1, ...picker })
  if (chosen === undefined) return
  const { marketId = null, marketName = null, merchantId = null, merchantName = null } = chosen ?? {}
  return { marketId, marketName, merchantId, merchantName }
}
export async function pickMerchant(picker: Query = {}) {
  const chosen = await choose<Chosen | null>(MERCHANTS, picker)
  if (chosen === undefined) return
  const { merchantId = null, merchantName = null } = chosen ?? {}
  return { merchantId, merchantName }
}
/**
 * Whose records a list shows: of any market for those above, of any merchant for a market's own people. The menu bears
 * the name of whom it shows.
 */
export function ownerMenus<Q extends Owned>(
  query: Q,
  { above = aboveMarkets, picker = {} }: { above?: () => boolean; picker?: Query } = {},
): FilterMenu<Q>[] {
  const merchant = ref<string | null>()
  const taken = (owner?: Awaited<ReturnType<typeof pickOwner | typeof pickMerchant>>) => {
    if (!owner) return
    const { merchantName, ...place } = owner
    merchant.value = merchantName
    return { ...place, relationId: owner.merchantId } as Partial<Q>
  }
  return [
    {
      title: () => merchant.value || query.marketName || '市场',
      shown: above,
      stays: true,
      pick: async () => taken(await pickOwner(picker)),
    },
    {
      title: () => merchant.value || '商户',
      shown: marketSide,
      stays: true,
      pick: async () => taken(await pickMerchant({ searchType: 1 })),
    },
  ]
}
