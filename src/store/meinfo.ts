import { defineStore } from 'pinia'

/** The user's profile, with the shop and switches of the outside dealer tool. */
export interface Profile {
  mobile?: string | null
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
