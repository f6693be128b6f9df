import { defineStore } from 'pinia'

import { config } from '@/config'
import { toast } from '@/frame'
import { openLink } from '@/phone/links'

export const useUser = defineStore('user', {
  state: () => ({ addList: config.marketAddresses }),
  actions: {
    /** Shows the market on the map service's own page. */
    goUserAddress(marketId: string) {
      const market = this.addList.find((entry) => entry.marketId === marketId)
      if (!market) return toast('暂无该市场的地址')
      // `latitude` holds the east-west coordinate, which the map service wants first.
      const query = `position=${market.latitude},${market.longitude}&name=${market.location}`
      void openLink(encodeURI(`${config.mapHost}/marker?${query}`))
    },
  },
})
