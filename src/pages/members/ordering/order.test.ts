import { expect, test } from 'vitest'

import { anOrderApp } from '@/api/mailtruck'
import { memberMoneyByMemberId } from '@/api/member'
import { getUserByMerchantId } from '@/api/sysUser'
import { sumOf } from '@/common/money'
import { goWindow } from '@/frame'
import { me } from '@/session/me'
import { openApp } from '@/test/app'
import { turn } from '#sandbox/areas/testing'
import { as } from '#sandbox/as'
import { cars } from '#sandbox/records/cars'
import { serviceOf } from '#sandbox/records/markets'
import { members, payBack } from '#sandbox/records/members'
import { merchants } from '#sandbox/records/merchants'
import { inspectionGoods, inspectionOrders } from '#sandbox/records/orders'

const PAGE = '/pages/merchantMembers/newAddOrderPage'
const merchantNamed = (name: string) => merchants.rows.find(({ merchantName }) => merchantName === name)!

test('an inspection is ordered from the balance: car, product, price, one question', async () => {
  const app = await openApp('merchan', PAGE)
  const { merchantId } = merchantNamed('宏达名车')
  const car = cars.rows.find(
    ({ relationId, state, firstTesting }) => relationId === merchantId && state === '1' && firstTesting === '2',
  )!
  const { moneyChargeSurplus } = members.find(merchantId)!

  await app.tap('立即下单')
  expect(app.text()).toContain('请选择商品')
  await app.tap('选择车辆', 1)
  await app.tap('车架号')
  await app.type('请输入车架号后六位', car.vin.slice(-6))
  await app.tap('确定')
  await app.tap('确定')
  expect(app.text()).toContain('请选择车辆')
  await app.tap(`${car.seriesName} ${car.styleName}`)
  await app.tap('确定')
  await app.tap('选择商品', 1)
  await app.tap('去下单')
  expect(app.text()).toContain('应付¥80')

  await app.tap('立即下单')
  await app.wait('确认会扣除您账户余额 ¥80 您确认购买此服务吗？')
  await app.tap('确定')
  expect(app.route).not.toBe(PAGE)
  expect(members.find(merchantId)!.moneyChargeSurplus).toBeCloseTo(moneyChargeSurplus - 80)
  expect(inspectionOrders.rows[0]).toMatchObject({ carId: car.id, merchantId, consumerPrice: 80 })
})

test.each([
  ['动力电池检测', '请选择商品'],
  ['上门检测', '暂无此检测'],
])('%s cannot be ordered', async (name, refusal) => {
  const app = await openApp('merchan', PAGE)
  serviceOf('671').testingCompany = '1,2'
  await app.tap('选择车辆', 1)
  await app.tap('万公里')
  await app.tap('确定')
  await app.tap('选择商品', 1)
  const goods = [...app.page.querySelectorAll('li')].find(({ textContent }) => textContent!.includes(name))!
  goods.querySelector('button')!.click()
  await app.wait(name)
  await app.tap('立即下单')
  expect(app.text()).toContain(refusal)
  expect(app.text()).not.toContain('确认会扣除')
})

test('another merchant empties car, product and submitter; one who is no member only applies', async () => {
  const app = await openApp('market', PAGE)
  await app.tap('选择车辆', 1)
  expect(app.text()).toContain('请先选择所属市场和下单车商')
  await app.tap('请选择场内车商')
  await app.tap('宏达名车')
  await app.tap('请选择提交人')
  await app.tap('王建国')
  await app.tap('确定')
  await app.tap('选择商品', 1)
  await app.tap('去下单')
  expect(app.text()).toContain('应付¥80')
  await app.tap('宏达名车')
  await app.tap('鸿运汽车')
  expect(app.page.textContent).not.toMatch(/应付|提交人|支付方式/)

  await app.tap('选择商品', 1)
  await app.tap('去下单')
  await app.tap('选择车辆', 1)
  const { merchantId } = merchantNamed('鸿运汽车')
  for (const car of cars.rows.filter(({ relationId }) => relationId === merchantId)) car.firstTesting = '6'
  await app.tap('万公里')
  await app.tap('确定')
  await app.tap('立即下单')
  await app.wait('确认申请此服务吗？')
  await app.tap('确定')
  expect(inspectionOrders.rows[0]).toMatchObject({ merchantId, consumerPrice: null })
})

test.each([
  ['an order that was refused', '8', '0', '编辑订单', '确认', '/testing/editByMany'],
  ['a cancelled order', '4', '1', '新增订单', '立即下单', '/mailtruck/anOrderApp'],
])('%s is paid anew, at the price of today, by who sends it', async (_, state, placeOrder, title, button, path) => {
  const app = await openApp('merchan', '/pages/home/tabbarTransit/tabbarTransitTwo')
  const { merchantId } = merchantNamed('宏达名车')
  const order = inspectionOrders.rows.find((one) => one.merchantId === merchantId && one.testingCompany === '1')!
  const { goodsPrice } = inspectionGoods.find(({ goodsId }) => goodsId === order.goodsId)!
  payBack(order.id)
  const member = members.find(merchantId)!
  const held = () => sumOf(member.moneyChargeSurplus, member.moneyGiveSurplus)
  const before = held()
  // Somebody who has left had submitted it.
  turn(order, state, { consumerPrice: 55, createBy: 'gone' })
  app.next({ path: `/testing/selectTestInfoById/${order.id}`, code: 500, message: '系统繁忙' })
  await goWindow(PAGE, { id: order.id, placeOrder })
  await app.wait('系统繁忙')
  expect(app.text()).not.toContain(button)
  await app.tap('重新加载')
  expect(app.text()).toContain(order.vin)
  expect(app.text()).toContain(title)
  expect(app.text()).toContain(`应付¥${goodsPrice}`)
  await app.tap(button)
  expect(app.text()).toContain(`确认会扣除您账户余额 ¥${goodsPrice}`)
  await app.tap('确定')
  expect(app.calls(path)[0]?.body).toMatchObject({ carId: order.carId, createBy: me.userId })
  expect(app.route).not.toBe(PAGE)
  expect(held()).toBe(sumOf(before, -goodsPrice!))
})

test('a product that is no longer sold is chosen anew', async () => {
  const app = await openApp('merchan', '/pages/home/tabbarTransit/tabbarTransitTwo')
  const order = inspectionOrders.rows.find(({ merchantId }) => merchantId === merchantNamed('宏达名车').merchantId)!
  turn(order, '4', { goodsId: 'former' })
  await goWindow(PAGE, { id: order.id, placeOrder: '1' })
  await app.tap('立即下单')
  expect(app.text()).toContain('请选择商品')
})

test('a colleague’s order for the same car does not pass for one that never arrived', async () => {
  const app = await openApp('merchan', '/pages/home/tabbarTransit/tabbarTransitTwo')
  const { merchantId } = merchantNamed('宏达名车')
  const order = inspectionOrders.rows.find((one) => one.merchantId === merchantId && one.testingCompany === '1')!
  turn(order, '4')
  await goWindow(PAGE, { id: order.id, placeOrder: '1' })
  await app.tap('立即下单')
  app.next({ path: '/mailtruck/anOrderApp', status: 504, delay: 300 })
  const sent = app.tap('确定')
  await app.wait(() => app.calls('/mailtruck/anOrderApp').length > 0)
  const { body } = app.calls('/mailtruck/anOrderApp')[0]!
  expect(await as('merchanstaff', '/mailtruck/anOrderApp', body)).toMatchObject({ code: 200 })
  await sent
  expect(app.text()).toContain('提交没有成功')
  expect(app.route).toBe(PAGE)
})

test.each(['agency', 'vip'])('%s orders nothing that a merchant has to pay', async (account) => {
  const app = await openApp(account, PAGE)
  const { marketId, merchantId } = merchantNamed('宏达名车')
  const car = cars.rows.find((one) => one.merchantId === merchantId && one.state === '1')!
  Object.assign(car, { firstTesting: '6' })
  const order = { carId: car.id, vin: car.vin, testAssay: '1', marketId, goodsId: '11', goodsPrice: 80 }
  const { moneyChargeSurplus } = members.find(merchantId)!
  expect((await anOrderApp(order))?.code).toBe(500)
  expect((await memberMoneyByMemberId(merchantId))?.code).toBe(500)
  expect((await getUserByMerchantId(merchantId))?.result).toEqual([])
  expect(members.find(merchantId)!.moneyChargeSurplus).toBe(moneyChargeSurplus)
  expect(app.text()).not.toContain('提交人')
})
