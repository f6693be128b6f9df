import { expect, test } from 'vitest'

import { applyOut } from '@/api/finance'
import { addCommodityCar } from '@/api/temp'
import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { happen } from '#sandbox/happenings'
import { cars } from '#sandbox/records/cars'
import { passages } from '#sandbox/records/gates'
import { hold } from '#sandbox/records/holders'
import { merchants } from '#sandbox/records/merchants'
import { entries, exits } from '#sandbox/records/temporaryCars'

const CONTROL = '/pages/temporaryCar/index/index'
const DETAIL = '/pages/temporaryCar/info/info'
const entryOf = (reason: string) =>
  entries.rows.find(({ inReason, marketId }) => inReason === reason && marketId === '671')!

test('a merchant applies for a car from outside, and the way back leads past the filled form', async () => {
  const app = await openApp('merchan', CONTROL)
  await app.tap('新增车辆')
  await app.tap('申请社会车临时进场')
  await app.tap('提交')
  await app.wait('请选择拍摄车辆正面图片')
  await app.photograph('上传图片', 'front')
  await app.wait('识别车牌号成功')
  await app.type('小时', '1')
  await app.type('分钟', '61')
  await app.wait('不能超过60分钟!')
  await app.type('请输入内容,100字以内', '客户提车')
  app.next({ path: '/temp/addSocialCar', lost: true })
  await app.tap('提交')
  await app.wait('请耐心等待市场审核结果')
  expect(entryOf('客户提车')).toMatchObject({ status: '0', inSeconds: 3600, vehicleType: '1' })
  await app.tap('临车管控')
  expect(app.route).toBe(CONTROL)
  await app.wait('客户提车')
})

test('the market approves, the gate lets in, and who has left is not confirmed out again', async () => {
  const app = await openApp('market')
  const waiting = entryOf('送客户验车，车况需要当面确认')
  await goWindow(DETAIL, { id: waiting.id })
  await app.tap('审核通过')
  app.next({ path: `/temp/isInfo/${waiting.id}/1`, lost: true })
  await app.tap('确认通过')
  await app.wait(() => waiting.status === '1')
  happen('visitorEnters', waiting.id)
  expect(passages.rows[0]).toMatchObject({ carState: '1', plateNumber: waiting.licensePlate })
  waiting.inEndTime = '2024-01-01 10:00:00'
  await goWindow(DETAIL, { id: waiting.id })
  await app.wait('已超时:')
  await app.tap('确认出场')
  await app.tap('确认')
  await app.wait('出场成功')
  expect(waiting).toMatchObject({ inOutSiteState: '2', isInvalid: '1' })

  await goWindow(DETAIL, { id: entryOf('拖车进场').id })
  await app.wait('已出场')
  expect(app.text()).not.toMatch(/确认出场|已超时/)
})

test('a tag is sent once it is whole, and a second tap waits', async () => {
  const app = await openApp('market')
  const { id } = entries.rows.find(({ vehicleType, status, rFid }) => vehicleType === '0' && status === '1' && !rFid)!
  await goWindow(DETAIL, { id })
  await app.wait('RFID:———')
  await app.tap('绑定RFID')
  await app.type('RFID', 'a5c10f2')
  await app.tap('立即绑定')
  expect(app.calls('/temp/rFid')).toEqual([])
  await app.type('RFID', 'a5c10f28')
  await app.tap('立即绑定')
  await app.wait('RFID:A5C10F28')
  expect(app.route).toBe(DETAIL)
})

test('a chosen market holds for the cars of every tab', async () => {
  const app = await openApp('group', CONTROL)
  await app.tap('市场')
  await app.tap('钱江二手车市场')
  await app.tap('宏达名车')
  await app.tap('金融临时出场车')
  await app.wait('审核已超时')
  const { marketId, merchantId } = app.calls('/temp/tempMany').pop()!.body as Record<string, unknown>
  expect(marketId).toBe('671')
  expect(app.calls('/finance/selectTempMany').pop()?.body).toMatchObject({ marketId, merchantId })
})

test('filters of financed cars replace each other, and a rejection needs its reason', async () => {
  const app = await openApp('market', CONTROL)
  await app.tap('金融临时出场车')
  await app.wait('审核已超时')
  const last = () => app.calls('/finance/selectTempMany').pop()?.body
  await app.tap('状态')
  await app.tap('超时未归')
  await app.tap('状态')
  await app.tap('待审核')
  expect(last()).toMatchObject({ auditStatus: '0', controlStatus: null })
  await app.tap('审核驳回')
  await app.tap('确定')
  expect(app.calls('/finance/getNoPassApplyById')).toEqual([])
  await app.type('请输入驳回原因', '手续不全')
  await app.tap('确定')
  expect(app.calls('/finance/getNoPassApplyById')[0]?.body).toMatchObject({
    auditStatus: '2',
    rejectedReason: '手续不全',
  })
})

test('a frozen car leaves and comes back by its own exit alone', async () => {
  await openApp('market')
  const exit = exits.rows.find(({ auditStatus }) => auditStatus === '1')!
  const car = cars.rows.find(({ id }) => id === exit.carId)!
  hold(car.id, 'market')
  car.inOutState = '0'
  const { merchantId } = merchants.rows.find(({ merchantName }) => merchantName === car.merchantName)!
  const entry = { merchantId, vin: car.vin, licensePlate: '', imgUrl: 'a' }
  expect(await addCommodityCar(entry as never)).toMatchObject({ message: expect.stringContaining('已冻结') })
  expect(await applyOut({ carId: car.id } as never)).toMatchObject({ message: '该车已有未结束的临时出场' })
  happen('carLeaves', car.id)
  happen('carEnters', car.id)
  expect(exit.controlStatus).toBe('0')
  expect(() => happen('carLeaves', car.id)).toThrow('冻结车辆禁止出场')
})
