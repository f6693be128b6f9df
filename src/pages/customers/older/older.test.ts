import { expect, test, vi } from 'vitest'

import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { olderBuyers, visitors } from '#sandbox/records/olderCustomers'

import { buyerChecks, newBuyer, newVisitor, noCar, visitorChecks } from './records'

const LIST = '/pages/customer/customerList/customerList'
const car = { ...noCar(), carsName: '朗逸' }

test('what is refused of a buyer and of a visitor', () => {
  const refusal = <R>(checks: readonly (readonly [(record: R) => unknown, unknown, ...unknown[]])[], record: R) =>
    checks.find(([fails]) => fails(record))?.[1]
  const buyer = { ...newBuyer(), marketName: '钱江', cuName: '董洁', cuPhone: '13900001111' }
  const cars = [[noCar(), car], [car, noCar(), car], [car, noCar()], [car]]
  expect(cars.map((customerCars) => refusal(buyerChecks, { ...buyer, customerCars }))).toEqual([
    '至少选择一种品牌车系',
    '请选择最后一项车系',
    '请选择最后一项车系',
    undefined,
  ])
  const visitor = { ...newVisitor(), visitorName: '白杨', visitorTel: '13900001111', visitorDate: '2026-01-01' }
  const plates = ['浙A1234', '浙A12345 ', '浙 12345']
  const home = { marketName: '钱江', merchantName: '宏达' }
  expect(plates.map((plate) => refusal(visitorChecks, { ...visitor, ...home, visitorPlateNumber: plate }))).toEqual([
    '请正确填写车牌号',
    undefined,
    '请正确填写车牌号',
  ])
})

test('a buyer without a wanted car is opened, corrected and followed up', async () => {
  const app = await openApp('market', LIST, { type: 0 })
  await app.wait('石磊')
  const { id } = olderBuyers.rows.find(({ cuName }) => cuName === '石磊')!
  await app.tap('编辑客户', 1)
  await app.tap('请选择所在跟进结果')
  await app.tap('成交')
  await app.tap('确定')
  await app.wait(() => !app.text().includes('请选择所在跟进结果'))
  await app.type('请填写跟进说明不超过50字', '已签合同')
  await app.tap('提 交')
  await app.wait('至少选择一种品牌车系')
  await app.tap('请选择品牌车系')
  await app.tap('宝马')
  await app.tap('宝马3系')
  await app.tap('全部车型')
  await app.tap('提 交')
  await app.wait('跟进成功')
  expect(olderBuyers.find(id)).toMatchObject({ state: '2', customerCar: [{ carsName: '宝马3系' }] })
})

test('what is corrected after a lost answer is stored, and the contact noted once', async () => {
  const app = await openApp('market', LIST, { type: 0 })
  const buyer = olderBuyers.rows.find(({ cuName }) => cuName === '康宁')!
  const before = buyer.followUps.length
  await goWindow('/pages/customer/followUp/followUp', { customerSelectIndex: '0', id: buyer.id })
  for (const step of ['请选择所在跟进结果', '已跟进', '确定']) await app.tap(step)
  await app.type('请填写跟进说明不超过50字', '周末看车')
  app.next({ path: '/customer/customerTracking', lost: true, delay: 300 })
  const tap = app.tap('提 交')
  await vi.waitFor(() => expect(app.calls('/customer/customerTracking')).toHaveLength(1))
  const noNet = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('no net'))
  await tap
  await app.wait('再次提交前会先核对')
  noNet.mockRestore()
  await app.tap('备注')
  await app.type('请输入备注内容，不超过75个字。', '要全款')
  await app.tap('提 交')
  await app.wait('上次操作已成功')
  expect(buyer.remark).toBe('要全款')
  expect(buyer.followUps).toHaveLength(before + 1)
})

test('a visitor travels to his form and back with every character', async () => {
  const app = await openApp('market', LIST, { type: 2 })
  const { id } = visitors.rows[0]!
  // A colleague has written to him since the list was read.
  const remark = '看车 & 试驾，价格再降 8%'
  visitors.rows[0]!.remark = remark
  await app.tap('编辑访客')
  await app.type('请输入真实姓名', '白羽')
  // And again, while the form is open.
  visitors.rows[0]!.visitorTel = '13900002222'
  await app.tap('立即修改')
  await app.wait('白羽')
  expect(visitors.find(id)).toMatchObject({ visitorName: '白羽', remark, visitorTel: '13900002222' })
})
