import { getSign } from '@/server/signs'

import { open, serveOpen } from '../serve'

serveOpen('/wechatUser', {
  'POST upWechatLog': open(() => null, getSign),
  'POST shortUrlUp': open(() => null, getSign),
})
