import { defineStore } from 'pinia'

import { selectAppVersion } from '@/api/appVersion'
import { toast } from '@/frame'

export const useApp = defineStore('app', {
  state: () => ({ appState: false }),
  actions: {
    CHANGE_APP_STATE(state: boolean) {
      this.appState = state
    },
    async SELECT_APP_VERSION() {
      try {
        return await selectAppVersion()
      } catch {
        toast('请求失败')
      }
    },
  },
})
