import { computed, reactive, watch } from 'vue'

import { inOutDetailed, type MarketService, serviceDetailed } from '@/api/market'
import { useLatest } from '@/composables/useLatest'

const NONE: MarketService = {}

/** What the market of a form has switched on, and the rules of its stock. Read again with each other market. */
export function useMarketRules(marketId: () => string | null | undefined) {
  const service = useLatest(serviceDetailed)
  const stock = useLatest(inOutDetailed)
  watch(
    marketId,
    (id) => {
      service.drop()
      stock.drop()
      if (!id) return
      void service.load(id)
      void stock.load(id)
    },
    { immediate: true, flush: 'sync' },
  )
  return reactive({
    service: computed<MarketService>(() => service.result ?? NONE),
    stock: computed<MarketService>(() => stock.result ?? NONE),
    /** The services are there, or will not come. */
    known: computed(() => service.state !== 'busy'),
  })
}
export type MarketRules = ReturnType<typeof useMarketRules>
