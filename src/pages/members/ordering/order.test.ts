import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'
import { members } from '#sandbox/records/members'
import { merchants } from '#sandbox/records/merchants'
import { inspectionOrders } from '#sandbox/records/orders'

const PAGE = '/pages/merchantMembers/newAddOrderPage'
const merchantNamed = (name: string) => merchants.rows.find(({ merchantName }) => merchantName === name)!

test('an inspection is ordered from the balance: car, product, price, one question', async () => {
  const app = await openApp('merchan', PAGE)
  const { merchantId } = merchantNamed('宏达名车')
  const car = cars.rows.find(({ relationId, state }) => relationId === merchantId && state === '1')!
  Object.assign(car, { firstTesting: '6' })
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
  ['merchan', '8', '0', '编辑订单', '/testing/editByMany'],
  ['merchan', '4', '1', '新增订单', '/mailtruck/anOrderApp'],
])('%s takes up an order of state %s', async (account, state, placeOrder, title, path) => {
  const app = await openApp(account, '/pages/home/tabbarTransit/tabbarTransitTwo')
  const { merchantId } = merchantNamed('宏达名车')
  const order = inspectionOrders.rows.find((one) => one.merchantId === merchantId)!
  Object.assign(order, { orderResultTesting: state, testingCompany: '1', goodsId: '11', isUploadTestReport: '0' })
  Object.assign(cars.find(order.carId)!, { firstTesting: '4' })
  app.next({ path: `/testing/selectTestInfoById/${order.id}`, code: 500, message: '系统繁忙' })
  await goWindow(PAGE, { id: order.id, placeOrder })
  await app.wait('系统繁忙')
  expect(app.text()).not.toContain('立即下单')
  await app.tap('重新加载')
  expect(app.text()).toContain(order.vin)
  expect(app.text()).toContain(title)
  await app.tap(placeOrder === '0' ? '确认' : '立即下单')
  await app.tap('确定')
  expect(app.calls(path)[0]?.body).toMatchObject({ carId: order.carId })
  expect(app.route).not.toBe(PAGE)
})
