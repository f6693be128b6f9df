import { expect, test } from 'vitest'

import { openApp } from '@/test/app'
import { happen } from '#sandbox/happenings'
import { cars } from '#sandbox/records/cars'
import { reportOrders, soldGoods } from '#sandbox/records/reportOrders'

import { cardDate, refusalOf } from './identity'
import { conditionActions } from './reportGoods'

const FACE = { url: 'a.jpg', newMasterName: '方雅琴', newMasterSex: '女', newMasterIdNum: '330102198811052420' }
const BACK = { url: 'b.jpg', newSigning: '西湖分局', newIdCardStartTime: '20190318', newIdCardEndTime: '2039-03-18' }
test.each([
  ['face', FACE, undefined],
  ['face', { ...FACE, url: '' }, '图片未识别，请重新拍摄'],
  ['face', { ...FACE, newMasterName: null }, '姓名未识别，请重新拍摄'],
  ['face', { ...FACE, newMasterSex: '' }, '性别未识别，请重新拍摄'],
  ['face', { ...FACE, newMasterSex: '文' }, '性别识别错误，请重新拍摄'],
  ['back', BACK, undefined],
  ['back', { ...BACK, newIdCardEndTime: '长期' }, '有效期结束时间识别错误，请重新拍摄'],
] as const)('a card whose %s reads %j is told: %s', (side, card, text) => expect(refusalOf(side, card)).toBe(text))
test('a card names its dates with or without signs', () =>
  expect([cardDate('20190318', '.'), cardDate('2019-03-18', '-'), cardDate('长期', '-')]).toEqual([
    '2019.03.18',
    '2019-03-18',
    '',
  ]))

test.each([
  [{ orderStatus: '0', serialNumberOther: 'DD1' }, 'payorder cancel'],
  [{ orderStatus: '0' }, 'delete'],
  [{ orderStatus: '1' }, ''],
  [{ orderStatus: '2', goodsType: '2', maintenanceResult: '1', backSerialNumber: '1' }, 'refundAction'],
  [{ orderStatus: '3' }, 'delete'],
])('with %j one may %s', (order, actions) => expect(conditionActions(order).join(' ')).toBe(actions))

const ROUTES = '/pages/loosInsurance/carConditionPage'
const goods = (name: string) => soldGoods.rows.find(({ goodsName }) => goodsName === name)!
const vinOf = (brand: string) => cars.rows.find(({ brandName }) => brandName === brand)!.vin

test('the price of maintenance records follows the car, and nothing is paid without it', async () => {
  const app = await openApp('merchan', `${ROUTES}/carConditionOrderPage`, { info: goods('维保记录查询') })
  const photograph = async (brand: string) => {
    await app.photograph(app.text().includes('点击重新上传') ? '点击重新上传' : '拍摄行驶证', vinOf(brand))
    await app.wait(brand)
  }
  await app.tap('我已阅读并同意')
  await app.tap('立即支付')
  await app.wait('未识别到车架号')
  await photograph('奥迪')
  await app.wait('¥55')
  // The next car's price does not come: the former one is void.
  app.next({ path: '/goodsInitialize/getMaintenanceBrandPrice', code: 500, message: '查询超时' })
  await photograph('大众')
  await app.tap('立即支付')
  await app.wait('未识别到价格')
  expect(app.route).toBe(`${ROUTES}/carConditionOrderPage`)
  await photograph('大众')
  await app.wait('¥39.9')
  await app.tap('立即支付')
  await app.tap('支付宝支付')
  await app.tap('立即支付')
  await app.wait(() => !!document.querySelector('iframe'))
  const [created] = app.calls('/goodsInitialize/insertVehicleOrders')
  expect(created!.body).toMatchObject({ amountPayable: 3990, vin: vinOf('大众'), payType: 'A01' })

  // Only the server knows whether it is paid.
  await app.tap('已完成付款')
  await app.wait('待付款')
  const sold = reportOrders.rows[0]!
  happen('paymentPaid', sold.payInfo!.split('/').pop())
  await app.tap('已完成付款')
  await app.wait('订单完成')
  expect(app.calls('/goodsInitialize/insertVehicleOrders')).toHaveLength(1)
})

test('goods for known users ask for the card first, and for the signature where only that is missing', async () => {
  const info = goods('车况全项查询')
  for (const [account, page] of [
    ['merchan', 'realNameAuthPage'],
    ['merchanstaff', 'carConditionHandSignPage'],
  ] as const) {
    const app = await openApp(account, `${ROUTES}/carConditionOrderPage`, { info })
    await app.tap('我已阅读并同意')
    await app.tap('立即支付')
    await app.tap('立即认证')
    expect(app.route).toBe(`${ROUTES}/${page}`)
    app.close()
  }
})
