import type { MarketService, Profile } from '@/store'

import { aboveMarkets, marketSide, merchantSide } from './power'

const VALID = '有效'

/** Whose right to deal wholesale counts is the market's choice: "0" the user's own, "1" that of his merchant. */
export function holdsWholesaleRight(by: unknown, holder?: Record<string, unknown> | null) {
  const { isWholesaleSaleMerchantUser, wholesaleDealerUser, isWholesaleSaleMerchant, wholesaleDealerMerchant } =
    holder ?? {}
  return by === '0'
    ? isWholesaleSaleMerchantUser === '1' && wholesaleDealerUser === VALID
    : by === '1' && isWholesaleSaleMerchant === '1' && wholesaleDealerMerchant === VALID
}

/** May the user sell wholesale? */
export function sellsWholesale(market: MarketService, profile?: Profile | null) {
  if (aboveMarkets()) return true
  if (market.isWholesaleSale !== '1') return false
  return marketSide() || (merchantSide() && holdsWholesaleRight(market.isWholesaleSaleUser, profile))
}
