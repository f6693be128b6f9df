import { getSign } from '@/server/signs'

import { now } from '../make'
import { cars } from '../records/cars'
import { shares } from '../records/shops'
import { users } from '../records/users'
import { shopOf, visitOf, visits } from '../records/visits'
import { open, refuse, serveOpen } from '../serve'

/** Only what names a page is an action of a visitor; all else is the app's own log of its use. */
function isPage(text: unknown) {
  try {
    return typeof JSON.parse(String(text)).pagePath === 'string'
  } catch {
    return false
  }
}

serveOpen('/wechatUser', {
  'POST upWechatLog': open(({ body: { sign: _, ...entry } }) => {
    if (!isPage(entry.operationUrl)) return null
    const known = visits.find(entry.id)
    // One share of a poster may go out several times.
    if (known) return void Object.assign(known, { operationDate: now() })
    const car = cars.find(entry.operationId)
    const own = users.find(entry.operationBy)
    const person = { wechatNickname: own?.realName ?? null, wechatHead: own?.headUrl ?? null }
    visits.add(
      visitOf({ ...entry, ...shopOf(entry), ...person, operationDate: now(), sharePath: car?.sharePath ?? null }),
    )
  }, getSign),
  'POST shortUrlUp': open(({ body: { shortId, shortContent } }) => {
    if (!shortId || !shortContent) refuse('分享内容不能为空')
    const known = shares.find(shortId)
    if (known) shares.remove(known)
    shares.add({ shortId, shortContent })
    return null
  }, getSign),
})
