import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'

const EMPTY = '/pages/home/tabbarTransit/tabbarTransitTwo'
const OLDER = '/pages/carAdmin/bindIc/bindIc'
const BOTH = '/pages/carAdmin/bindIc/band_testingIc'

async function open(route: string, query: object = {}) {
  const app = await openApp('merchan', EMPTY)
  const car = cars.rows.find(({ state }) => state === '0')!
  await goWindow(route, { id: car.id, carId: car.id, marketId: '671', ...query })
  return { app, car }
}

test.each([
  ['', '请输入或读取rfid'],
  ['a1b2c', '输入的RFID有误'],
  ['a1b2c3d', '输入的RFID有误'],
  ['a1b2c3', '绑定成功'],
])('the older page answers the card %j: %s', async (typed, said) => {
  const { app, car } = await open(OLDER)
  await app.type('RFID', typed)
  await app.tap('立即绑定')
  await app.wait(said)
  expect(app.calls('/car/carBinding').map(({ body }) => body)).toEqual(
    said === '绑定成功' ? [{ id: car.id, rFid: 'A1B2C3' }] : [],
  )
  expect(app.route).toBe(said === '绑定成功' ? EMPTY : OLDER)
})

test.each([
  { answer: { code: 200, result: [] }, said: '识别车牌号失败', plate: '浙A2A17G' },
  { answer: { code: 500, message: '识别次数已用完' }, said: '识别次数已用完', plate: '浙A2A17G' },
  { answer: { code: 200, result: ['[{"txt":"浙AD12345"}]'] }, said: '', plate: '浙AD12345' },
])('a photographed plate is taken only when it was read: $said', async ({ answer, said, plate }) => {
  const { app, car } = await open(OLDER, { carCode: '浙A2A17G' })
  await app.tap('车牌号绑定')
  app.next({ path: '/aliOcrApi/readPlate', ...answer })
  await app.photograph('拍车牌识别', 'plate')
  await app.wait(said)
  await app.wait(() => app.calls('/aliOcrApi/readPlate').length === 1)
  await app.tap('立即绑定')
  expect(app.calls('/car/carBinding')[0]!.body).toEqual({ id: car.id, currentPlateNumber: plate })
})

test.each([
  { tab: 0, rfid: 'e28049', plate: '浙AD00001', kind: '1' },
  { tab: 1, rfid: 'e28049', plate: '浙AD00001', kind: '3' },
  { tab: 1, rfid: '', plate: '浙AD00001', kind: '2' },
])('the card %j and its plate are bound together', async ({ tab, rfid, plate, kind }) => {
  const { app, car } = await open(BOTH, { isTestCardOpen: '0', rfid, currentPlateNumber: plate })
  if (tab) await app.tap('RFID&绑牌入库')
  await app.tap('立即绑定')
  await app.wait('绑定成功')
  expect(app.calls('/car/getCardById')[0]!.body).toEqual({
    id: car.id,
    rFid: rfid.toUpperCase() || null,
    currentPlateNumber: tab ? plate : null,
    bindCarType: kind,
  })
})

test('a car that waits for its card comes in with it; a second tap sends nothing', async () => {
  const app = await openApp('merchanfb9', EMPTY)
  const car = cars.rows.find(({ marketId }) => marketId === 'fb9')!
  Object.assign(car, { state: '3', examineState: '9' })
  await goWindow(BOTH, { carId: car.id, marketId: 'fb9', isTestCardOpen: '1', rfid: 'A1B2C3D4' })
  await app.tap('立即绑定')
  await app.wait('请选择绑卡类型')
  await app.tap('请选择绑卡类型名称')
  await app.wait('A级认证', 15_000)
  await app.tap('A级认证')
  await app.tap('确定')
  await app.wait(() => !app.text().includes('B级认证'))
  app.next({ path: '/car/getCardById', code: 500, message: '读写器忙' })
  await app.tap('立即绑定')
  await app.wait('读写器忙')
  await app.tap('立即绑定')
  expect(app.calls('/car/getCardById')).toHaveLength(1)
  await app.wait(() => !app.page.querySelector('.action:disabled'), 8000)
  await app.tap('立即绑定')
  await app.wait('绑定成功')
  expect(car).toMatchObject({ state: '0', examineState: 'A', rFid: 'A1B2C3D4', cardTypeName: 'A级认证' })
}, 30_000)
