import { expect, test } from 'vitest'

import { newPhone, signIn, tabs } from './phone'

test('a person goes on in another market without a new sign-in, and signs out there', async () => {
  const page = await newPhone()
  await signIn(page, 'double')
  await page.getByRole('dialog', { name: '选择市场' }).getByRole('button', { name: '确定' }).click()
  const me = tabs(page).filter({ hasText: '我的' })
  await me.click()
  await page.getByRole('button', { name: '切换市场' }).click()
  const present = page.getByRole('listitem').filter({ hasText: '当前登录' })
  const other = page.getByRole('listitem').filter({ has: page.getByRole('button', { name: '切换' }) })
  const [before, chosen] = [
    await present.getByRole('heading').innerText(),
    await other.getByRole('heading').innerText(),
  ]
  expect(chosen).not.toBe(before)

  await other.getByRole('button', { name: '切换' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.waitForURL(/index_v3/)
  await me.click()
  await page.getByText(chosen).filter({ visible: true }).first().waitFor()
  expect(await page.getByText(before).count()).toBe(0)

  await page.getByRole('button', { name: '设置' }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByPlaceholder('请输入用户名/手机号').waitFor()
  const kept = await page.evaluate(() =>
    ['token', 'qx', 'marketId', 'merchantId'].map((key) => localStorage.getItem(key)),
  )
  expect(kept).toEqual([null, null, null, null])
  await page.context().close()
})
