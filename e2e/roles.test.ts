import { expect, test } from 'vitest'

import { newPhone, sent, signIn, tabs } from './phone'

const MARKET = ['首页', '车源', '工作台', '数据', '我的']
const MERCHANT = ['工作台', '车源', '新增车辆', '数据', '我的']
const AGENCY = ['首页', '过户', '数据', '我的']

test.concurrent.for<[string, string[]]>([
  ['admine', MARKET],
  ['group', MARKET],
  ['groupstaff', MARKET],
  ['market', MARKET],
  ['marketstaff', MARKET],
  ['inspector', ['首页', '检测', '数据', '我的']],
  ['merchan', MERCHANT],
  ['merchanstaff', MERCHANT],
  ['agency', AGENCY],
  ['agencystaff', AGENCY],
  ['vip', []],
  ['vipstaff', []],
])('%s signs in and finds the tabs of the role', async ([name, expected], { expect }) => {
  const page = await newPhone()
  await signIn(page, name)
  await page.waitForURL(/index_v3/)
  await expect
    .poll(async () => (await tabs(page).allInnerTexts()).map((text) => text.trim()), { timeout: 30_000 })
    .toEqual(expected)
  await page.context().close()
})

test('the password never leaves the phone as it is', async () => {
  const bodies = await sent('/app/login/AUTH_SHOPAPP_LOGIN')
  expect(bodies).not.toHaveLength(0)
  expect(JSON.stringify(bodies)).not.toContain('Market123')
})
