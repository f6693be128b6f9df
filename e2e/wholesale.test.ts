import { expect, test } from 'vitest'

import { newPhone, open, see, signIn, tap, top } from './phone'

test('an offer is approved, followed from another market and taken back; a mark changes a rank', async () => {
  const [market, buyer] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(market, 'market'), signIn(buyer, 'merchanfb9')])
  await Promise.all([market, buyer].map((page) => page.waitForURL(/index_v3/)))

  await open(market, '/pages/carWholesale/whoCoutrolList/whoCoutrolList')
  await tap(market, '待批售')
  await top(market).getByText('审核驳回').click()
  await tap(market, '转为批售')
  await market.getByPlaceholder('请输入金额').fill('1.23')
  await tap(market, '提交')
  await tap(market, '审核通过')
  await tap(market, '确定')
  await see(market, '取消批售')

  await open(buyer, '/pages/carWholesale/whoLesaleList/whoLesaleList')
  await top(buyer).getByRole('tab', { name: '全国车源' }).click()
  await top(buyer).getByText('1.23').click()
  await tap(buyer, '关注车辆')
  await see(buyer, '取消关注')

  await tap(market, '取消批售')
  await tap(market, '确定')
  await see(market, '已取消')
  await open(buyer, '/pages/carWholesale/myFollowPage/myFollowPage')
  await see(buyer, '1.23')
  await open(buyer, '/pages/carWholesale/whoLesaleList/whoLesaleList')
  await top(buyer).getByRole('tab', { name: '全国车源' }).click()
  await see(buyer, '批售价')
  expect(await top(buyer).getByText('1.23').count()).toBe(0)

  await open(market, '/pages/grade/list/list')
  await top(market).getByText('宏达名车').click()
  await top(market).getByRole('button', { name: '修改' }).last().click()
  await market.getByLabel('分数').fill('900')
  await tap(market, '保存')
  await see(market, '修改评级成功')
  await open(market, '/pages/me/rankingTabMain/rankingTabMain')
  await see(market, '896')
})
