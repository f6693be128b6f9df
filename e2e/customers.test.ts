import { expect, test } from 'vitest'

import { choose, newPhone, open, see, sent, signIn, tap, tapText, top } from './phone'

const LIST = '/pages/customer/customerList/customerListPage'

test('a customer who sells is entered, followed up, and pushed to a merchant, who finds him in his own list', async () => {
  const [market, merchant] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(market, 'market'), signIn(merchant, 'merchan')])
  await Promise.all([market, merchant].map((page) => page.waitForURL(/index_v3/)))

  await open(market, LIST)
  await market.getByRole('tab', { name: '卖车客户' }).click()
  await tap(market, '新增')
  await tap(market, '去新增卖车客户')
  await market.getByPlaceholder('请输入客户名称').fill('顾长安')
  await market.getByPlaceholder('请输入联系电话').fill('13900003333')
  await choose(market, '客户来源', '朋友介绍')
  await top(market).getByRole('button', { name: 'A', exact: true }).click()
  await top(market).getByText('请选择车型').click()
  await market.getByText('宝马', { exact: true }).first().click()
  await market.getByText('全部车系', { exact: true }).click()
  await see(market, '添加图片')
  await tap(market, '提交')
  await see(market, '顾长安')

  const card = top(market).locator('article', { hasText: '顾长安' })
  await card.getByRole('button', { name: '新增跟进' }).click()
  await choose(market, '跟进结果', '跟进中')
  await choose(market, '沟通方式', '电话')
  await top(market).getByPlaceholder('请输入内容，75字以内').fill('周六上午带车来检测')
  await tap(market, '提交')
  await card.getByText('周六上午带车来检测').waitFor()

  await card.getByText('顾长安').click()
  await see(market, '跟进记录')
  await tap(market, '更多')
  await tap(market, '推送车商')
  await tapText(market, '请选择车商')
  await tapText(market, /^宏达名车$/)
  await see(market, '所属车商')
  await tap(market, '提交')
  await see(market, '客户管理')
  expect((await sent('/customers/pushSellCarById')).at(-1)).toMatchObject({ merchantId: expect.any(String) })

  await open(merchant, LIST)
  await merchant.getByRole('tab', { name: '卖车客户' }).click()
  await top(merchant).locator('article', { hasText: '顾长安' }).click()
  await see(merchant, '周六上午带车来检测')
})
