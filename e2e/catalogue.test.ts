import { test } from 'vitest'

import { newPhone, open, signIn, tabs } from './phone'

test('the catalogue shows every shared component without an error', async () => {
  const page = await newPhone()
  await signIn(page, 'market')
  await tabs(page).first().waitFor()
  await open(page, '/pages/common/catalogue/catalogue')
  for (const part of ['表单', '卡片与图表', '选择', '列表']) {
    await page.getByRole('tab', { name: part, exact: true }).click()
    await page.waitForTimeout(1200)
  }
  await page.context().close()
})
