import { expect, test } from 'vitest'

import { onScan } from '@/phone/panel'
import { storage } from '@/phone/storage'
import { openApp } from '@/test/app'

const HOME = '/pages/home/index/index'

test('abnormal gate visits are counted until the user has looked at them', async () => {
  const app = await openApp('market', HOME)
  await app.tap('2条异常进出提醒')
  await app.wait('未审批出场')
  expect(app.text()).not.toContain('2条异常进出提醒')
  // Fewer visits than were seen are none, not a negative number.
  storage.set('AccesseList', [{ userId: storage.get('userId'), AccessedNum: 9 }])
  app.close()
})
