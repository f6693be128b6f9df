import { expect, test } from 'vitest'

import { openApp } from '@/test/app'
import { type Car, cars } from '#sandbox/records/cars'
import { controlledCars } from '#sandbox/records/controlledCars'

const FORM = '/pages/financialControl/addFinContrCar'
const free = () => {
  const taken = new Set(controlledCars.rows.map(({ carId }) => carId))
  return cars.rows.filter(
    ({ id, marketId, state, financeCar }) =>
      marketId === '671' && state === '1' && financeCar === '0' && !taken.has(id),
  )
}
const saved = ({ id, vin }: Car) => [id, vin]

test('a record never takes the number of one car with the id of another', async () => {
  const app = await openApp('finance', FORM)
  const [one, other] = free() as [Car, Car]
  await app.type('请输入车架号后六位', one.vin.slice(-6).toLowerCase())
  await app.wait(one.merchantName)
  // Sent at once after an edit, it waits for the other car.
  await app.type('请输入车架号后六位', other.vin)
  await app.tap('提交')
  await app.wait('新增成功')
  const { body } = app.calls('/financeCompany/getUpFinanceCompanyCar')[0]!
  expect([body.carId, body.vin]).toEqual(saved(other))
  expect(cars.find(other.id)).toMatchObject({ frozenStatus: '1', frozenType: '2' })
  expect(cars.find(one.id)!.frozenStatus).toBe('0')
})

test('a finance company sees its own cars, whatever is cleared', async () => {
  const app = await openApp('finance', '/pages/financialControl/list')
  await app.tap('状态')
  await app.tap('待冻结')
  await app.tap('清空')
  const asked = app.calls('/financeCompany/getFinanceCompanyCarByMany').map(({ body }) => body.financeCompanyId)
  expect(asked.length).toBeGreaterThan(2)
  expect(new Set(asked).size).toBe(1)
  expect(asked[0]).toBeTruthy()
  expect(app.text()).not.toContain('车融通')
})

test('a deleted record is gone from the list, and nobody asks for it again', async () => {
  const record = () => controlledCars.rows.find(({ frozenStatus }) => frozenStatus === '0')!
  const app = await openApp('market', '/pages/financialControl/finContrCarDetail', { id: record().id })
  const { id } = record()
  await app.tap('删除记录')
  await app.tap('确定')
  await app.wait('删除成功')
  expect(app.route).not.toContain('financialControl')
  const paths = app.calls().map(({ path }) => path)
  const deleted = paths.indexOf('/financeCompany/getUnCarFrozenStatusById')
  expect(paths.lastIndexOf('/financeCompany/getFinanceCompanyCarById')).toBeLessThan(deleted)
  expect(controlledCars.find(id)).toBeUndefined()
})

test('without rights controlled cars are only looked at', async () => {
  const list = await openApp('gates1', '/pages/financialControl/list')
  await list.wait('管控时间')
  expect(list.text()).not.toMatch(/新增|编辑订单|冻结车辆|解冻车辆|取消冻结|删除记录/)
  const form = await openApp('gates1', FORM)
  await form.wait('暂无权限')
})
