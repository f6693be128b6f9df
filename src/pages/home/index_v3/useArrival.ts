import { onMounted } from 'vue'

import { updateWholeAppAddRt } from '@/common/checkUpdateServices'
import { updateUserInfo } from '@/common/commonCalls'
import { getQxUser, runOnce } from '@/common/session'
import { goWindow } from '@/frame'
import { storage } from '@/phone/storage'

const refreshRights = runOnce(getQxUser)

/** What every home page does once when it is loaded, whoever's it is. */
export function useArrival() {
  refreshRights()
  void updateUserInfo()
  onMounted(() => {
    void updateWholeAppAddRt()
    // Left by the advert of the start page.
    const route = storage.get<string>('key_splash_to_navtivepage')
    storage.remove('key_splash_to_navtivepage')
    if (route) void goWindow(route)
  })
}
