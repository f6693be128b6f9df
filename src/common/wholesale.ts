import type { MarketService, Profile } from '@/store'

import { powerFrom, somePower } from './power'

const VALID = '有效'

/** May the user sell wholesale? The market decides whether the right is the user's ("0") or the merchant's ("1"). */
export function sellsWholesale(market: MarketService, profile?: Profile | null) {
  if (powerFrom('groupstaff')) return true
  if (market.isWholesaleSale !== '1') return false
  if (somePower('market', 'marketstaff')) return true
  if (!profile || !somePower('merchan', 'merchanstaff')) return false
  const { isWholesaleSaleMerchantUser, wholesaleDealerUser, isWholesaleSaleMerchant, wholesaleDealerMerchant } = profile
  if (market.isWholesaleSaleUser === '0') return isWholesaleSaleMerchantUser === '1' && wholesaleDealerUser === VALID
  return market.isWholesaleSaleUser === '1' && isWholesaleSaleMerchant === '1' && wholesaleDealerMerchant === VALID
}
