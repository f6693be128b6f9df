import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { panel } from '@/phone/panel'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'

const EMPTY = '/pages/home/tabbarTransit/tabbarTransitTwo'
const PAGE = '/pages/carAdmin/carAction/upAutohomePage/upAutohomePage'
const NAMES = 10

/** The page of a car whose pictures lie at the portal, but for those named. */
async function open(account: string, own: Record<number, string> = {}, tag = '') {
  const app = await openApp(account, EMPTY)
  const car = cars.rows.find(
    ({ merchantId, state }) => state === '1' && (account !== 'merchanother' || merchantId !== cars.rows[0]!.merchantId),
  )!
  const pictures = Array.from({ length: 12 }, (_, index) => own[index] ?? `/host/portal/${index}.jpg`)
  Object.assign(car, { autohomeImgUrl: pictures.join(), autohomeLicenseUrl: '/host/portal/licence.jpg' })
  const { id: carId, marketId, marketName, merchantId, merchantName } = car
  await goWindow(PAGE, { carId, marketId, marketName, merchantId, merchantName, dealerId: '7', tag })
  await app.wait(() => app.page.querySelectorAll('img').length > 8)
  return { app, car }
}

test('pictures go to the portal one by one, then the car', async () => {
  const { app, car } = await open('merchan', { 1: '/host/cars/a-1.jpg' })
  expect(app.page.querySelectorAll('.remove')).toHaveLength(3)
  await app.tap('删除照片')
  await app.tap('上架之家', 1)
  await app.tap('确定')
  await app.wait('上架之家成功')
  expect(app.route).toBe(EMPTY)
  const { autohomeImgUrl, autohomeLicenseUrl } = app.calls('/autohome/getAutoHomeCar')[0]!.body
  const urls = autohomeImgUrl.split(',')
  expect(urls).toHaveLength(11)
  expect(urls[1]).toMatch(/^\/host\/portal\/\w{32}\.jpg$/)
  expect([urls[0], urls[9], autohomeLicenseUrl]).toEqual([
    '/host/portal/0.jpg',
    '/host/portal/10.jpg',
    '/host/portal/licence.jpg',
  ])
  expect(car.carSynchroState).toBe('3')
})

test('one picture that fails ends it, and the next try starts afresh', async () => {
  const { app } = await open('merchan', { 2: '/host/cars/a-1.jpg' }, '1')
  app.next({ path: '/car/uploadimage.ashx', code: 1, message: '图片不符合之家要求' })
  for (const said of ['图片不符合之家要求', '更新之家成功']) {
    expect(app.calls('/autohome/getAutoHomeCar')).toHaveLength(0)
    await app.tap('更新之家', 1)
    await app.tap('确定')
    await app.wait(said)
  }
  expect(app.calls('/autohome/getEditCar/' + cars.rows.find(({ state }) => state === '1')!.id)).toHaveLength(1)
})

test('a missing picture is named; a merchant without an account is led to it', async () => {
  const { app } = await open('merchanother', { 2: '' })
  await app.tap('上架之家', 1)
  await app.wait('请上传右后45°')
  panel.next.pictures = [new File(['x'], 'a.jpg')]
  await app.tap('右后45°')
  await app.wait(() => app.page.querySelectorAll('li img').length >= NAMES)
  await app.tap('上架之家', 1)
  await app.tap('确定')
  await app.wait('您未绑定之家账号，请先绑定')
  await app.tap('绑定')
  expect(app.route).toBe('/pages/autohome/autohomeBindAccountPage')
  expect(app.query).toMatchObject({ fromTag: '1', marketId: '671' })
})
