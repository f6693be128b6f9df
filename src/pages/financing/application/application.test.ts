import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { useService } from '@/store'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'

const APPLY = '/finance/applyMoney'

test('a merchant borrows on chosen cars up to their maximum, and never twice on one', async () => {
  const app = await openApp('merchan', '/pages/libFinancialManager/monyApplyPage')
  await app.tap('请选择质押车辆的车架号')
  const boxes = () => [...document.querySelectorAll<HTMLElement>('[role=checkbox]')]
  // Worth 12, by both platforms: 70 percent are 8.4.
  const car = boxes()[3]!
  const vin = /L\w{16}/.exec(car.textContent)![0]
  car.click()
  await app.wait('二手车估价：12万')
  await app.tap('确定')
  await app.wait('最高可用金额：8.4万元')

  await app.tap('提交申请')
  await app.wait('请输入申请金额')
  await app.type('请输入申请金额', '8.5')
  await app.tap('提交申请')
  await app.wait('申请金额超过最高可用金额')
  expect(app.calls(APPLY)).toHaveLength(0)
  await app.type('请输入申请金额', '8.49')
  app.next({ path: APPLY, lost: true })
  await app.type('请输入申请金额', '8.4')
  await app.tap('提交申请')
  await app.wait('操作成功')
  // The loan was asked for all the same: its car is no longer to be had.
  expect(app.text()).not.toContain(vin)
  await app.tap('提交申请')
  expect(app.calls(APPLY).map(({ body }) => [body.applyMoney, body.applyVin, body.applyType])).toEqual([
    [8.4, vin, '1'],
  ])
})

test('nobody borrows before it is known how cars are valued', async () => {
  const app = await openApp('merchan')
  app.next({ path: '/market/serviceDetailed/671', code: 500, message: '服务繁忙' })
  useService().markets.clear()
  await goWindow('/pages/libFinancialManager/monyApplyPage')
  await app.tap('请选择质押车辆的车架号')
  await app.wait('服务繁忙')
  expect(document.querySelectorAll('[role=checkbox]')).toHaveLength(0)
  await app.tap('请选择质押车辆的车架号')
  await app.wait(() => document.querySelectorAll('[role=checkbox]').length > 0)
})

test('a car without a VIN is worth nothing to the platforms, and cannot be chosen', async () => {
  const app = await openApp('merchan', '/pages/libFinancialManager/listPage')
  const car = cars.rows.find(
    ({ merchantName, state, frozenStatus, financeCar }) =>
      merchantName === '宏达名车' && state === '1' && frozenStatus === '0' && financeCar === '0',
  )!
  car.vin = ''
  await goWindow('/pages/libFinancialManager/monyApplyPage')
  await app.tap('请选择质押车辆的车架号')
  const box = [...document.querySelectorAll<HTMLElement>('[role=checkbox]')].find((one) =>
    one.textContent.includes('VIN -'),
  )!
  box.click()
  await app.wait('该车辆暂无估价，不可参与质押，请选择其他车辆')
  await app.tap('确定')
  await app.wait('请选择质押车辆')
  expect(app.calls('/che300/getCarPriceByVIN')).toHaveLength(0)
})
