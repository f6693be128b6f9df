import { getOsSign } from '@/server/signs'

import { open, serve } from '../serve'

serve('/appSplashScreenPage', {
  'GET getAppSplashScreenPage': open(
    () => ({
      splashScreenPageImg: '/host/adverts/splash.svg',
      isJump: '1',
      jumpMethod: '1',
      jumpAddress: '/pages/notice/noticeList/noticeList',
      appId: '',
    }),
    () => getOsSign(),
  ),
})
