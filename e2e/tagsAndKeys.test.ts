import { readFile } from 'node:fs/promises'

import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { cars } from '../sandbox/records/cars'
import { countOf, stockFor } from '../sandbox/records/counts'
import { keyOf, keyOrders } from '../sandbox/records/keys'
import { merchantsOf } from '../sandbox/records/merchants'
import { inspectionOrders } from '../sandbox/records/orders'
import { shares } from '../sandbox/records/shops'
import { choose, forceNext, newPhone, open, see, sent, signIn, tap, tapText, top } from './phone'

async function signedIn(name: string) {
  const page = await newPhone()
  await signIn(page, name)
  await page.waitForURL(/index_v3/)
  return page
}

test('a key goes its round between its merchant and the inspector', async () => {
  const [merchant, inspector] = await Promise.all([signedIn('merchan'), signedIn('inspector')])
  const order = inspectionOrders.rows.find(
    (one) =>
      one.merchantName === '宏达名车' &&
      one.orderResultTesting === '1' &&
      keyOrders.rows.some(({ id, keyCabinetOrderStatus }) => id === one.id && keyCabinetOrderStatus === '0'),
  )!
  const info = (page: Page) => open(page, `/pages/keyAdmin/keyInfo?id=${order.id}`)
  async function put(page: Page, name: string, place: string) {
    await info(page)
    await tap(page, name)
    await page.getByPlaceholder('请输入停车位号').fill(place)
    await choose(page, '选择存放钥匙柜', '东区服务台')
    await tap(page, '打开柜门')
    await see(page, '柜门已打开')
  }
  async function take(page: Page, name: string) {
    await info(page)
    await tap(page, name)
    await tap(page, '是')
    await see(page, '柜门已打开')
  }
  await put(merchant, '存入钥匙', 'A8')
  await info(inspector)
  await see(inspector, '车商已存入')
  // However slow the phones were, the door still stands open.
  keyOf(order).openedAt = Date.now() + 60_000
  await tap(inspector, '检测状态')
  await see(inspector, '已打开')
  await take(inspector, '打开柜门')
  await put(inspector, '打开柜门', 'B3')
  order.orderResultTesting = '2'
  await take(merchant, '取出钥匙')
  expect(
    keyOf(order)
      .log.map(({ operateName }) => operateName)
      .reverse(),
  ).toEqual(['车商存入钥匙', '检测师取出钥匙', '检测师存入钥匙', '车商取出钥匙'])
})

test('the code on a saved price tag leads to its car; without data nothing is saved', async () => {
  const page = await signedIn('market')
  const { id } = cars.rows[0]!
  forceNext({ path: `/car/getLabelData/${id}`, code: 500, message: '查询失败' })
  await open(page, `/pages/carPrint/print/print?id=${id}`)
  await see(page, '重新加载')
  expect(await page.getByRole('button', { name: '保存价签至相册' }).count()).toBe(0)
  await tap(page, '重新加载')
  const allowAlbum = (right: number) =>
    page.evaluate((given) => {
      const { phone } = window as unknown as { phone: { panel: { os: string; permissions: Record<string, number> } } }
      // Android asks nobody.
      phone.panel.os = 'ios'
      phone.panel.permissions.WRITE_EXTERNAL_STORAGE = given
    }, right)
  await allowAlbum(-1)
  await tap(page, '保存价签至相册')
  await see(page, '价签保存失败')
  await allowAlbum(1)
  const saved = page.waitForEvent('download')
  await tap(page, '保存价签至相册')
  const picture = await readFile(await (await saved).path(), 'base64')
  await see(page, '已保存到相册')

  // Outside the app, which runs no script but its own.
  const reader = await page.context().newPage()
  await reader.addScriptTag({ path: 'node_modules/html5-qrcode/third_party/zxing-js.umd.js' })
  const text = await reader.evaluate(async (address) => {
    const photo = new Image()
    photo.src = address
    await photo.decode()
    // eslint-disable-next-line @typescript-eslint/no-explicit-any -- a script of the scanner's, without types here
    const { ZXing } = window as any
    const hints = new Map([[ZXing.DecodeHintType.TRY_HARDER, true]])
    // Like a hand that holds the phone over the code, nearer and nearer.
    const [left, top, width, height] = [photo.width * 0.7, photo.height * 0.6, photo.width * 0.3, photo.height * 0.25]
    for (const scale of [0.7, 1, 1.5, 2, 3]) {
      const canvas = Object.assign(document.createElement('canvas'), { width: width * scale, height: height * scale })
      const pen = canvas.getContext('2d')!
      pen.drawImage(photo, left, top, width, height, 0, 0, canvas.width, canvas.height)
      const dots = new ZXing.HTMLCanvasElementLuminanceSource(canvas)
      try {
        const print = new ZXing.BinaryBitmap(new ZXing.HybridBinarizer(dots))
        return new ZXing.QRCodeReader().decode(print, hints).text as string
      } catch {
        continue
      }
    }
    return ''
  }, `data:image/png;base64,${picture}`)
  const share = shares.find(/shareId=(\w+)$/.exec(text)![1])!
  expect(JSON.parse(share.shortContent)).toMatchObject({ carId: id, pageName: 'carinfo' })
})

test('ten cars are counted by their tags, and the missing ones listed', async () => {
  const page = await signedIn('marketstaff')
  const target = { relationId: merchantsOf('671')[0]!.merchantId, marketId: '671' }
  const tagged = stockFor(target)
    .filter(({ rFid }) => rFid)
    .slice(0, 10)
  await open(page, '/pages/inventory/index/index')
  await tap(page, '按商户开始盘库')
  await tapText(page, '宏达名车')
  await tap(page, '开始盘库')
  for (const [index, { rFid, vin }] of tagged.entries()) {
    await page.getByPlaceholder('RFID').fill(rFid!)
    await tap(page, '验 证')
    await see(page, vin)
    await top(page)
      .getByText(`${index + 1}辆`)
      .first()
      .waitFor()
    await tap(page, '继续盘库')
  }
  expect(tagged.every(({ id }) => countOf(id).inventoryDate)).toBe(true)
  await tap(page, '完成')
  await see(page, '写备注')
  expect(await top(page).getByText(tagged[0]!.vin).count()).toBe(0)
  await tap(page, '完成')
  await see(page, '您今天已经盘库')
  expect(sent('/inventory/inventoryVerify')).toHaveLength(10)
})
