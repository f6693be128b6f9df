import { expect, test } from 'vitest'

import { goWindow, onEvent } from '@/frame'
import { panel } from '@/phone/panel'
import { openApp } from '@/test/app'
import { type Car, cars } from '#sandbox/records/cars'
import { charges } from '#sandbox/records/members'
import { inspectionOrders } from '#sandbox/records/orders'

import type { OwnReport } from '../form/ownReport'

const EMPTY = '/pages/home/tabbarTransit/tabbarTransitTwo'
const MENU = '/pages/carAdmin/carAction/uploadPullReport/uploadPullReport'
const UPLOAD = '/pages/carAdmin/carAction/uploadReport/uploadReport'
type App = Awaited<ReturnType<typeof openApp>>

async function choose(app: App, field: string, row: string) {
  await app.tap(field)
  await app.wait(row, 15_000)
  await app.tap(row)
  await app.tap('确定')
  await app.wait(() => !app.page.textContent!.includes(field))
}

test.each<[Partial<Car>, boolean]>([
  [{ state: '1' }, true],
  [{ state: '2' }, false],
])('a car with %j may get a report: %s', async (fields, offered) => {
  const app = await openApp('merchan', EMPTY)
  const car = Object.assign(cars.rows[0]!, fields)
  for (const orders of [inspectionOrders, charges]) orders.rows.length = 0
  await goWindow(MENU, { carId: car.id })
  await app.wait('拉取268D检测报告')
  expect(app.text().includes('自行上传检测报告')).toBe(offered)
})

test('a report is saved for a car of the stock, and waits for its audit', async () => {
  const app = await openApp('merchan', EMPTY)
  const car = Object.assign(cars.rows[0]!, { state: '1' })
  for (const orders of [inspectionOrders, charges]) orders.rows.length = 0
  await goWindow(MENU, { carId: car.id })
  app.next({ path: '/car/selectById', lost: true })
  await app.tap('自行上传检测报告')
  await app.tap('重新加载')
  await app.tap('请选择检测产品')
  await app.wait('请先选择检测公司')
  await choose(app, '请选择检测公司', '查博士')
  await choose(app, '请选择检测产品', '事故排查检')

  panel.next.file = new File(['x'], 'report.pdf.exe')
  await app.tap('上传')
  await app.wait('不支持该类型的文件')
  panel.next.file = new File(['x'], '报告.PDF')
  await app.tap('上传')
  await app.wait('查看')
  app.next({ path: '/testing/uploadOrderByMany', code: 500, message: '请稍后再试' })
  await app.tap('保存')
  await app.wait('请稍后再试')
  app.next({ path: '/testing/uploadOrderByMany', lost: true })
  await app.tap('保存')
  await app.wait('返回车辆详情')
  // The product is told as the market's kind, each time anew.
  expect(app.calls('/testing/uploadOrderByMany').map(({ body }) => body.testAssay)).toEqual(['1', '1'])
  await app.tap('返回车辆详情')
  expect(app.route).toBe(EMPTY)
  await goWindow(MENU, { carId: car.id })
  await app.wait('拉取268D检测报告')
  expect(app.text()).not.toContain('自行上传检测报告')
})

test('a report of a car that is being entered goes back to its form, and only a web address is one', async () => {
  const app = await openApp('merchan', EMPTY)
  let report: OwnReport | undefined
  const off = onEvent('uploadResultCallback', (given) => (report = given))
  await goWindow(UPLOAD, { marketId: '671', merchantId: 'm', selectTestCompany: '1,5' })
  await choose(app, '请选择检测公司', '268D')
  await choose(app, '请选择检测产品', '基础检')
  await app.tap('报告链接')
  await app.type('在此处粘贴报告链接', 'javascript:alert(1)')
  await app.tap('保存')
  await app.wait('请输入正确的报告链接')
  await app.type('在此处粘贴报告链接', 'https://report.example.com/1')
  await app.tap('保存')
  off()
  expect(app.route).toBe(EMPTY)
  expect(report).toMatchObject({
    testingCompany: '5',
    testingCompanyName: '268D',
    testAssay: '7',
    pcReportUrl: 'https://report.example.com/1',
    curTypeIndex: 2,
  })
  expect(app.calls('/testing/uploadOrderByMany')).toHaveLength(0)
})

test('a pulled report takes the place of the old one', async () => {
  const app = await openApp('merchan', EMPTY)
  const car = cars.rows[0]!
  await goWindow('/pages/carAdmin/carAction/get268VReport/get268VReport', { id: car.id, marketId: '671', vin: car.vin })
  await app.tap('提交')
  await app.wait('请输入订单号')
  await app.type('请输入检测订单号', '1')
  await app.tap('提交')
  await app.tap('确定')
  await app.wait('未查询到该订单的检测报告')
  await app.type('请输入检测订单号', '268000123')
  await app.tap('提交')
  // Too soon after the first: the question stays.
  await app.tap('确定')
  expect(app.calls('/testing/getAddedTensionBy268V')).toHaveLength(1)
  await new Promise((resolve) => setTimeout(resolve, 3000))
  await app.tap('确定')
  await app.wait('返回车辆详情')
  expect(app.calls('/testing/getAddedTensionBy268V')[1]!.body).toMatchObject({ orderSn: '268000123', testType: '1' })
  expect(car).toMatchObject({ testingCompany: '5', firstTesting: '2' })
}, 20_000)
