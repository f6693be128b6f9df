import { test } from 'vitest'

import { newPhone, open, see, signIn, tap, tapText, top } from './phone'

test('a merchant binds his account, hands a car in, and sees that his market lets it pass', async () => {
  const [merchant, market] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(merchant, 'merchan5'), signIn(market, 'market')])
  await Promise.all([merchant, market].map((page) => page.waitForURL(/index_v3/)))

  await open(merchant, '/pages/autohome/autohomeMerchantFirstBindPage')
  await tap(merchant, '绑定省心卖专区账号')
  await see(merchant, '负责人手机号')
  await tap(merchant, '立即绑定')
  await see(merchant, '绑定成功，请添加销售代表')
  await top(merchant).getByText('请选择车商员工').click()
  await tapText(merchant, '陈志强')
  await tap(merchant, '确定')
  await merchant.locator('.popup-list').last().waitFor({ state: 'hidden' })
  await tap(merchant, '立即创建')
  await see(merchant, '创建成功')

  await top(merchant).getByRole('button', { name: '同步车辆' }).click()
  await top(merchant).getByText('省心卖专区（免费）').click()
  // With pictures for each place.
  await top(merchant).getByRole('radio').first().click()
  await tap(merchant, '确定')
  await tapText(merchant, '陈志强')
  await top(merchant).getByText('车铭牌照片').waitFor()
  await tap(merchant, '提交')
  await see(merchant, '确认要提交审核吗')
  await tap(merchant, '确定')
  await see(merchant, '提交成功，请等待审核')
  await top(merchant).getByText('待审核').first().waitFor()

  await open(market, '/pages/autohome/autohomeListCarMarketPage')
  await top(market).getByRole('link').filter({ hasText: '待审核' }).first().click()
  await tap(market, '通过同步')
  await tap(market, '确定')
  await see(market, '审核通过')

  await open(merchant, '/pages/autohome/autohomeListCarMerchantPage')
  await top(merchant).getByText('审核通过').first().waitFor()
})
