import { ref } from 'vue'

import type { MerchantOfMarket } from '@/api/merchant'
import type { FilterMenu } from '@/composables/useFilters'
import { choose } from '@/frame'
import type { Query } from '@/frame/query'
import { aboveMarkets, marketSide } from '@/session/power'

export interface Owned {
  marketId: string | null
  merchantId: string | null
}
/** Whose records a list shows: a market's with its merchants, or those of the user's own market. */
export function ownerMenu<Q extends Owned>(picker: Query = {}, start?: string): FilterMenu<Q> {
  const name = ref<string | null | undefined>(start)
  return {
    title: () => name.value || (aboveMarkets() ? '市场' : '商户'),
    shown: () => aboveMarkets() || marketSide(),
    stays: true,
    async pick() {
      const owner = aboveMarkets()
        ? await choose<Partial<MerchantOfMarket> | null>('/pages/common/seMarketList/seMarketList', {
            continSelect: 1,
            goMerchant: 1,
            ...picker,
          })
        : await choose<Partial<MerchantOfMarket> | null>('/pages/common/sMerchanList/sMerchanList', picker)
      if (owner === undefined) return
      name.value = owner?.merchantName || (aboveMarkets() ? owner?.marketName : null)
      const { marketId = null, merchantId = null } = owner ?? {}
      return (aboveMarkets() ? { marketId, merchantId } : { merchantId }) as Partial<Q>
    },
  }
}
