import { computed, ref, shallowRef } from 'vue'

import type { ShopMarket } from '@/api/csCar'
import { carCountByMarket, getMarketAbout } from '@/api/tinyShop'
import { carPages } from '@/config/carPages'
import { shareConfig } from '@/config/share'
import { me } from '@/session/me'
import { countOfCars } from '@/shared/sharing/shopFace'
import BuildingOffice from '~icons/ph/building-office-duotone'
import Car from '~icons/ph/car-profile-duotone'
import House from '~icons/ph/house-line-duotone'
import Wrench from '~icons/ph/wrench-duotone'

export const TABS = [
  { name: '精选车源', icon: House, route: '/pages/marketTinyShop/index/index' },
  { name: '全部车源', icon: Car, route: '/pages/marketTinyShop/carList/carList' },
  { name: '市场服务', icon: Wrench, route: '/pages/marketTinyShop/increment/increment' },
  { name: '关于我们', icon: BuildingOffice, route: '/pages/marketTinyShop/aboutMarket/aboutMarket' },
] as const

/** Whose shop is shown: that of the market named, which need not be the user's own. */
export const shopOf = (marketId?: string) => marketId || me.marketId

/** What the shop's pages are shared with. */
export function useShopFace(marketId: string | null, path: string) {
  const market = shallowRef<ShopMarket>()
  const count = ref(0)
  const logo = ref<string | null>()
  void getMarketAbout({ marketId }).then((reply) => (market.value = reply?.result ?? undefined))
  void carCountByMarket({ marketId }).then((reply) => {
    count.value = reply?.result?.count ?? 0
    logo.value = reply?.result?.logo
  })
  return {
    headline: computed(
      () => `${market.value?.marketName ?? '澜驭云枢'}为您推荐${countOfCars(count.value)}好车，真车实况、诚信优选`,
    ),
    picture: computed(() => logo.value || shareConfig.platform.logo),
    address: `${carPages.shopHost}${path}?marketId=${encodeURIComponent(marketId ?? '')}`,
  }
}
