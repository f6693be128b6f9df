import { onMounted } from 'vue'

import { updateWholeAppAddRt } from '@/common/checkUpdateServices'
import { updateUserInfo } from '@/common/commonCalls'
import { getQxUser, runOnce } from '@/common/session'
import { goWindow } from '@/frame'
import { storage } from '@/phone/storage'

const refreshRights = runOnce(getQxUser)

/** Opens what the user tapped on the start page's advert. */
export function followSplash() {
  const route = storage.get<string>('key_splash_to_navtivepage')
  storage.remove('key_splash_to_navtivepage')
  if (route) void goWindow(route)
}

/** What every home page does once when it is loaded, whoever's it is. */
export function useArrival() {
  refreshRights()
  void updateUserInfo()
  onMounted(() => {
    void updateWholeAppAddRt()
    followSplash()
  })
}
