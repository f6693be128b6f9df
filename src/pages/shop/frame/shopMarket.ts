import { reactive } from 'vue'

import { me } from '@/session/me'

/** Those above the markets have none of their own: the one that they chose on the shop's home counts. */
const chosen = reactive({ userId: null as string | null, marketId: null as string | null })
export const chooseShopMarket = (marketId: string | null) => void Object.assign(chosen, { userId: me.userId, marketId })
/** The market whose services and bookings the shop shows. */
export const shopMarketId = () => me.marketId ?? (chosen.userId === me.userId ? chosen.marketId : null)
