import type { InspectionQuery } from '@/api/testing'
import { chooseMarket, chooseMerchant } from '@/composables/pickers'
import type { FilterMenu } from '@/composables/useFilters'
import { me } from '@/session/me'
import { aboveMarkets, isTuAdmin, marketSide, merchantSide } from '@/session/power'

export interface OrderQuery extends InspectionQuery {
  marketName?: string | null
  merchantName?: string | null
}

/** Whose orders the user may see at all. */
export const ownOrders = (): OrderQuery => ({
  vin: '',
  currentPlateNumber: '',
  testAssay: null,
  orderResultTesting: null,
  fullName: null,
  startTime: null,
  endTime: null,
  marketId: isTuAdmin() ? null : me.marketId,
  merchantId: merchantSide() ? me.merchantId : null,
  marketName: null,
  merchantName: null,
})

const withMerchant = <T extends { relationId: string | null }>(chosen: T | undefined) => {
  if (!chosen) return
  const { relationId: merchantId, ...rest } = chosen
  return { ...rest, merchantId }
}
/** Markets for those above them, merchants for a market's people. Their titles tell what was chosen. */
export const ownerMenus = (query: OrderQuery, market: string, merchant: string): FilterMenu<OrderQuery>[] => [
  {
    title: () => query.merchantName || query.marketName || market,
    shown: () => aboveMarkets() || isTuAdmin(),
    pick: async () => withMerchant(await chooseMarket({ searchType: 1 })),
    stays: true,
  },
  {
    title: () => query.merchantName || merchant,
    shown: () => marketSide() && !isTuAdmin(),
    pick: async () => withMerchant(await chooseMerchant({ searchType: 1 })),
    stays: true,
  },
]
