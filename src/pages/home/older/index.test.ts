import { expect, test } from 'vitest'

import { appHidden, appShown } from '@/frame/stack'
import { panel } from '@/phone/panel'
import { storage } from '@/phone/storage'
import { openApp } from '@/test/app'
import { merchants } from '#sandbox/records/merchants'

const HOME = '/pages/home/index/index'

test('abnormal gate visits are counted until the user has looked at them', async () => {
  const app = await openApp('market', HOME)
  await app.tap('2条异常进出提醒')
  await app.wait('未审批出场')
  expect(app.text()).not.toContain('条异常进出提醒')
  expect(storage.get('AccesseList')).toEqual([{ userId: storage.get('userId'), AccessedNum: 2 }])

  // Fewer than were seen are none, not a negative number.
  storage.set('AccesseList', [{ userId: storage.get('userId'), AccessedNum: 9 }])
  appHidden()
  appShown()
  await app.quiet()
  expect(app.text()).not.toContain('条异常进出提醒')
})

test('a scanned code opens the merchant that it belongs to', async () => {
  const app = await openApp('market', HOME)
  const { merchantId } = merchants.rows[0]!
  panel.next.scan = merchantId
  await app.tap('商户验证')
  expect([app.route, app.query]).toEqual(['/pages/verification/index/index', { merchantId }])
  app.close()

  const again = await openApp('market', HOME)
  panel.next.scan = '../../car/deleteCar'
  await again.tap('商户验证')
  expect(again.route).toBe(HOME)
})

test('only the administrator may push messages to phones', async () => {
  const app = await openApp('market', '/pages/home/pushDemo/pushDemo')
  expect(app.text()).not.toContain('立即推送')
  app.close()

  const allowed = await openApp('admine', '/pages/home/pushDemo/pushDemo')
  await allowed.type('标题', '你好')
  await allowed.tap('立即推送')
  const nothing = { cid: null, contentText: null, urlStr: null, payload: null }
  expect(allowed.calls('/getui/sendSingleById')[0]!.body).toEqual({ ...nothing, titleText: '你好' })
})
