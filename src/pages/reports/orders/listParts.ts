import { ref } from 'vue'

import { chooseMarket, chooseMerchant } from '@/composables/pickers'
import type { FilterMenu } from '@/composables/useFilters'
import { aboveMarkets, marketSide } from '@/session/power'

import { sellersSide } from './orderRules'

export const SOURCES = [
  [null, '全部来源'],
  ['0', 'APP'],
  ['1', '小程序'],
] as const

interface Owned {
  marketId: string | null
  marketName: string | null
  merchantId: string | null
}
/** Whose orders are shown, for those who see more than their own. */
export function ownerMenus<Q extends Owned>(query: Q): FilterMenu<Q>[] {
  const merchantName = ref<string | null>()
  return [
    {
      title: () => merchantName.value || (query.marketId && query.marketName) || '市场',
      shown: aboveMarkets,
      stays: true,
      async pick() {
        const chosen = await chooseMarket({ searchType: 1 })
        const { marketId, marketName, relationId: merchantId } = chosen ?? {}
        if (chosen) merchantName.value = chosen.merchantName
        return chosen && ({ marketId, marketName, merchantId } as Partial<Q>)
      },
    },
    {
      title: () => merchantName.value || '商户',
      shown: marketSide,
      stays: true,
      async pick() {
        const chosen = await chooseMerchant({ searchType: 1 })
        if (chosen) merchantName.value = chosen.merchantName
        return chosen && ({ merchantId: chosen.relationId } as Partial<Q>)
      },
    },
  ]
}

/** Latin names of brands have no place in these lists. */
export const chinese = (text?: string | null) => text?.replace(/[^\u4e00-\u9fa5]/g, '')

interface Placed {
  marketName?: string | null
  merchanName?: string | null
  merchantName?: string | null
  createTime?: string | null
}
/** Where an order was placed, as far as the user sees more than one place, and when. */
export const placeOf = ({ marketName, merchanName, merchantName, createTime }: Placed, ofAll: boolean) =>
  [ofAll && aboveMarkets() && marketName, ofAll && sellersSide() && (merchanName || merchantName), createTime]
    .filter(Boolean)
    .join(' / ')
