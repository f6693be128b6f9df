import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'

import { storage } from '@/phone/storage'
import { useUserinfo } from '@/store'
import { answerWith } from '@/test/answers'

import { updateUserInfo } from './refresh'

it('refreshes what the store lacks of the user', async () => {
  setActivePinia(createPinia())
  const unasked = answerWith({})
  await updateUserInfo()
  expect(unasked).toEqual([])
  storage.set('token', 't')
  storage.set('qx', 'merchan')
  answerWith({
    '/sys/user/getUserByToken': { code: 200, result: { userId: 'u', merchantId: 'm1' } },
    '/business': { code: 200, result: 2 },
    '/sys/user/getMemberUserByMerchantId/m1': { code: 200, result: [] },
  })
  await updateUserInfo()
  expect(useUserinfo().$state).toEqual({ userinfo: { userId: 'u', merchantId: 'm1' }, businessInfo: { role: 2 } })
  const asked = answerWith({
    '/sys/user/getMemberUserByMerchantId/m1': { code: 200, result: [{ isMarketMember: '0', isMerchantMember: '1' }] },
  })
  await updateUserInfo()
  expect(asked).toHaveLength(1)
  expect(useUserinfo().userinfo).toMatchObject({ userId: 'u', isMarketMember: '0', isMerchantMember: '1' })
})
