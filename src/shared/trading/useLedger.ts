import { computed, reactive, ref } from 'vue'

import { me } from '@/session/me'
import { power } from '@/session/power'
import { useMarketRules } from '@/shared/market/marketRules'

import type { Ledger } from './dealRoute'

export const LEDGERS = ['银行清分', '线上记账'] as const

/** The ledger that a list shows: the market's own, or the user's choice where there are both. */
export function useLedger(given?: Ledger) {
  const market = useMarketRules(() => me.marketId)
  const above = power('market')
  const chosen = ref(given)
  const own = computed<Ledger | undefined>(() => {
    if (above) return '0'
    const mode = market.switches.bankClearType
    // Before the market's settings are there nobody knows.
    if (!mode && market.state !== 'known') return
    return mode === '1' ? '1' : '0'
  })
  const ledger = computed(() => chosen.value ?? own.value)
  return reactive({
    market,
    ledger,
    /** The user may choose. */
    both: computed(() => above || market.switches.bankClearType === '2'),
    tab: computed({
      get: () => Number(ledger.value ?? 0),
      set: (index) => (chosen.value = String(index) as Ledger),
    }),
  })
}
