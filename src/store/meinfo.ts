import { defineStore } from 'pinia'

/** The user's profile, with the shop and switches of the outside dealer tool. */
export interface Profile {
  mobile?: string | null
  headUrl?: string | null
  /** The telephone of the user's market. */
  marketPhone?: string | null
  merchantId?: string | null
  /** Figures that are hidden from the user, by their codes. */
  sensitiveInformation?: string | null
  fengcheShopCode?: string | null
  fengcheCarAuto?: string | null
  fengcheMarketing?: string | null
  [field: string]: unknown
}

export const useMeinfo = defineStore('meinfo', {
  state: () => ({ meinfo: {} as Profile }),
  actions: {
    setMeInfo(profile: Profile) {
      this.meinfo = profile
    },
  },
})
