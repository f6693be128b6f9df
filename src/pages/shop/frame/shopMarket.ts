import { reactive } from 'vue'

import { me } from '@/session/me'

/** Those above the markets have none of their own: the one that they chose on the shop's home counts. */
const chosen = reactive({
  userId: null as string | null,
  marketId: null as string | null,
  marketName: null as string | null,
})
export const chooseShopMarket = (market: { marketId: string | null; marketName: string | null }) =>
  void Object.assign(chosen, market, { userId: me.userId })
/** The market whose services and bookings the shop shows. */
export function shopMarket() {
  if (me.marketId || chosen.userId !== me.userId) return { marketId: me.marketId, marketName: me.marketName }
  return { marketId: chosen.marketId, marketName: chosen.marketName }
}
export const shopMarketId = () => shopMarket().marketId
