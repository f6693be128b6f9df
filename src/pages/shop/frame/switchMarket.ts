import { marketByCliqueId, selectMarketByMarketId, type ShopMarket } from '@/api/csCar'
import { hideLoading, layer, loading } from '@/frame'
import { me } from '@/session/me'
import { currentPower } from '@/session/power'

/** Asks for one of the markets in the user's reach; their list is read once. Nothing: he went back, or it failed. */
export function useMarketSwitch() {
  let markets: ShopMarket[] | undefined
  return async (marketId: string | null) => {
    if (!markets) {
      loading()
      const all = currentPower('admine')
      const reply = await (all
        ? selectMarketByMarketId({ marketId: null })
        : marketByCliqueId({ cliqueId: me.cliqueId }))
      hideLoading()
      if (!reply) return
      markets = reply.result ?? []
    }
    const { default: MarketSwitch } = await import('./MarketSwitch.vue')
    return layer<{ marketId: string | null; marketName: string | null }>(MarketSwitch, { markets, marketId })
  }
}
