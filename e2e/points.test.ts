import { expect, test } from 'vitest'

import { freeCar, newPhone, open, see, sent, signIn, tap, top } from './phone'

test('a gift is exchanged and sent back, and an inspection is paid from the balance', async () => {
  const [merchant, market] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(merchant, 'merchan'), signIn(market, 'market')])
  await Promise.all([merchant, market].map((page) => page.waitForURL(/index_v3/)))

  const SHOP = '/pages/integral/integralShop/integralShop'
  const holds = (points: string) => top(merchant).locator('.points').getByText(points, { exact: true }).waitFor()
  await open(merchant, SHOP)
  await see(merchant, '车载充气泵')
  await holds('100')
  await top(merchant).getByText('车载充气泵').first().click()
  await tap(merchant, '立即兑换')
  await tap(merchant, '确认兑换')
  await see(merchant, '兑换成功')
  await holds('70')

  await open(market, '/pages/pointsMall/orderListPage')
  await top(market).getByRole('button', { name: '退回订单' }).first().click()
  await market.getByPlaceholder('请输入退回原因').fill('礼品破损')
  await tap(market, '确定')
  await see(market, '操作成功')
  await open(merchant, '/pages/pointsMall/pointsDetailPage')
  await holds('100')

  await open(merchant, '/pages/merchantMembers/newAddOrderPage')
  await top(merchant).getByRole('button', { name: '选择商品' }).click()
  await top(merchant).getByRole('button', { name: '去下单' }).first().click()
  await see(merchant, '支付方式')
  await top(merchant).getByRole('button', { name: '选择车辆' }).click()
  await tap(merchant, '车架号')
  const ending = top(merchant).getByPlaceholder('请输入车架号后六位')
  await ending.fill(freeCar('merchan').vin.slice(-6))
  await ending.press('Enter')
  await see(merchant, '清空')
  await top(merchant).getByRole('radio').first().click()
  await tap(merchant, '确定')
  await tap(merchant, '立即下单')
  await see(merchant, '确认会扣除您账户余额')
  await tap(merchant, '确定')
  await see(merchant, '下单成功')
  expect(sent('/mailtruck/anOrderApp')).toHaveLength(1)
  await open(merchant, '/pages/merchantMembers/merchantBalanceDetailPage')
  await see(merchant, '3,180.10元')
})
