import { onMounted } from 'vue'

import { goWindow } from '@/frame'
import { storage } from '@/phone/storage'
import { updateUserInfo } from '@/shared/signIn/refresh'
import { getQxUser, runOnce } from '@/shared/signIn/session'
import { updateWholeAppAddRt } from '@/shared/update/updates'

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
