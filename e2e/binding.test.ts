import { expect, test } from 'vitest'

import { newPhone, open, see, signIn, tabs, tapOutside } from './phone'

test('a merchant binds the second-hand market in its own page, and no other page gets his sign-in', async () => {
  const page = await newPhone()
  await signIn(page, 'merchan5')
  await tabs(page).first().waitFor()
  await open(page, '/pages/goofish/goofishMain')
  await tapOutside(page, '其他网站索取登录信息')
  const outside = page.frameLocator('iframe')
  await outside.getByText('等待登录信息').waitFor()
  // A step back within the page, not out of it.
  await page.evaluate(() => (window as unknown as { phone: { happen(name: string): void } }).phone.happen('backKey'))
  await tapOutside(page, '同意授权')
  await outside.getByText('绑定成功').waitFor()
  await see(page, '新增同步')
  expect(await page.locator('iframe').count()).toBe(0)
})
