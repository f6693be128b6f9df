import { computed } from 'vue'

import { me } from '@/session/me'
import { powerFrom } from '@/session/power'
import { useMarketRules } from '@/shared/market/marketRules'

/** Does the user's market review a loan once or twice? Those who see several markets know the words of both. */
export function useReviews() {
  const rules = useMarketRules(() => me.marketId)
  return computed(() => {
    const { isFinancialSystem, isSecondReview } = rules.switches
    return powerFrom('groupstaff') || (isFinancialSystem === '1' && isSecondReview === '1') ? 'two' : 'one'
  })
}
