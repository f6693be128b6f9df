import dayjs from 'dayjs'
import { expect, test } from 'vitest'

import { openApp } from '@/test/app'
import { businessPasses, serviceCars } from '#sandbox/records/passes'

test('in a quarter-hour market any change makes a new pass of fifteen minutes', async () => {
  const { id } = businessPasses.rows.find(({ marketId }) => marketId === '09b')!
  const app = await openApp('admine', '/pages/BusiCar/updataBusiCar/updataBusiCar', { id })
  await app.wait('提交修改')
  expect(app.text()).not.toMatch(/有效期|车辆类型/)
  await app.tap('提交修改')
  await app.wait('修改成功')
  const { body } = app.calls('/control/editBusiness')[0]!
  expect(dayjs(body.efectiveEndTime).diff(body.effectiveStartTime, 'minute')).toBe(15)
  expect(body).toMatchObject({ vehicleType: '0', oldLicensePlate: body.licensePlate })
})

test('a business vehicle of another market is not changed, and one without its record neither', async () => {
  const app = await openApp('marketcaf', '/pages/BusiCar/updataBusiCar/updataBusiCar', {
    id: businessPasses.rows.find(({ marketId }) => marketId === '671')!.id,
  })
  await app.wait('记录不存在')
  expect(app.text()).not.toContain('提交修改')
})

test('a reconditioned car that gets its plate is no longer known by its tag', async () => {
  const car = () =>
    serviceCars.rows.find(({ isLicensePlate, marketId }) => isLicensePlate === '0' && marketId === '671')!
  const { id, rFid } = car()
  const app = await openApp('market', '/pages/backupsCar/updataBackUpsCar/updataBackUpsCar', { id })
  await app.tap('已上牌')
  await app.tap('提交')
  await app.wait('请完善车牌号')
  Element.prototype.scrollBy = () => {}
  await app.tap('第1位 ')
  for (const key of '浙A8K21G') await app.tap(key)
  await app.tap('提交')
  await app.wait('修改成功')
  expect(app.calls('/gateManage/isCarService')[0]!.body).toMatchObject({ isLicensePlate: 1, oldPlateNumber: '' })
  expect(serviceCars.find(id)).toMatchObject({ plateNumber: '浙A8K21G', rFid: null })
  expect(rFid).toBeTruthy()
})

test('a reconditioned car goes back to its tag after a plate whose answer was lost', async () => {
  const { id, rFid } = serviceCars.rows.find(
    ({ isLicensePlate, marketId }) => isLicensePlate === '0' && marketId === '671',
  )!
  const app = await openApp('market', '/pages/backupsCar/updataBackUpsCar/updataBackUpsCar', { id })
  await app.tap('已上牌')
  Element.prototype.scrollBy = () => {}
  await app.tap('第1位 ')
  for (const key of '浙A8K21G') await app.tap(key)
  app.next({ path: '/gateManage/isCarService', lost: true })
  await app.tap('提交')
  await app.wait('没有收到回答')
  await app.tap('未上牌')
  await app.tap('提交')
  await app.wait('修改成功')
  expect(serviceCars.find(id)).toMatchObject({ isLicensePlate: '0', rFid, plateNumber: null })
})

test('cars are booked out and in by those who may', async () => {
  const app = await openApp('market', '/pages/backupsCar/backupsCarList/backupsCarList')
  await app.wait('共25（')
  await app.tap('已在库')
  await app.tap('操作出库')
  const { id } = serviceCars.rows.find(({ isState, marketId }) => isState === '0' && marketId === '671')!
  app.next({ path: `/gateManage/isStateCarService/${id}/1`, lost: true })
  await app.tap('确定')
  await app.wait('操作成功')
  expect(serviceCars.find(id)!.isState).toBe('1')
})

test('a pass whose deletion got no answer is gone, and the user is told so', async () => {
  const { id } = businessPasses.rows.find(({ marketId }) => marketId === '671')!
  const app = await openApp('market', '/pages/BusiCar/busiCarDetail/busiCarDetail', { id })
  await app.tap('删除')
  app.next({ path: `/control/dumpBusiness/${id}`, lost: true })
  await app.tap('确定')
  await app.wait('删除成功')
  expect(businessPasses.find(id)).toBeUndefined()
})
