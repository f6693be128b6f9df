import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { panel } from '@/phone/panel'
import { openApp } from '@/test/app'
import { inspectionOrders } from '#sandbox/records/orders'

const LIST = '/pages/testingContent/testingList/testingList'
const SEARCH = '/pages/testingContent/testingSearh/testingSearh'
const DETAIL = '/pages/testingContent/testingDetail/testingDetail'
const AUDIT = '/pages/testingContent/auditReport/auditReport'
const ORDERS = '/testing/selectByMany'

const waiting = (company: string) =>
  inspectionOrders.rows.find(
    (order) =>
      order.marketId === '671' &&
      order.orderResultTesting === '7' &&
      order.isUploadTestReport === '0' &&
      order.testingCompany === company,
  )!

test('the market turns to uploaded reports, and every filter goes', async () => {
  const app = await openApp('market', LIST)
  const last = () => app.calls(ORDERS).at(-1)!.body
  expect(last()).toMatchObject({ orderPushType: '0', startTime: expect.stringMatching(/ 00:00:00$/), pageSize: 15 })
  expect(app.text()).toContain('共找到')
  await app.tap('上传订单')
  expect(last()).toMatchObject({ orderPushType: '1', startTime: null, endTime: null, auditStatus: null })
  expect(app.text()).toContain('待审核')
  await app.tap('状态')
  await app.tap('审核驳回')
  await app.tap('确定')
  expect(last()).toMatchObject({ auditStatus: '2', orderResultTesting: null })
})

test('each company gets what it needs with the pass; one takes none from here', async () => {
  const app = await openApp('market', LIST)
  for (const [company, fields] of [
    ['1', { testingCompany: '1' }],
    ['3', { skuNo: '26444107c5fb45d699b8bdb38f98f4fd' }],
    ['6', { testingCode: waiting('6').testAssay, merchantPhone: waiting('6').respoPhone }],
    ['A', { carNumber: waiting('A').currentPlateNumber }],
  ] as const) {
    const order = waiting(company)
    await goWindow(DETAIL, { id: order.id })
    await app.tap('审核通过')
    if (company === '3') app.next({ path: '/testing/passByMany', lost: true })
    await app.tap('确定')
    await app.wait(company === '3' ? '操作成功' : '审核通过')
    expect(app.calls('/testing/passByMany').at(-1)!.body).toMatchObject({ id: order.id, ...fields })
    expect(order.orderResultTesting).toBe('1')
  }
  const sent = app.calls('/testing/passByMany').length
  await goWindow(DETAIL, { id: waiting('2').id })
  await app.tap('审核通过')
  await app.tap('确定')
  await app.wait('通过失败')
  expect(app.calls('/testing/passByMany')).toHaveLength(sent)
})

test('an uploaded report is audited wherever it was found', async () => {
  const app = await openApp('market', SEARCH)
  const order = inspectionOrders.rows.find(({ marketId, auditStatus }) => marketId === '671' && auditStatus === '0')!
  await app.type('商品名称/订单编号', order.orderSn!)
  app.page.querySelector<HTMLFormElement>('form[role="search"]')?.requestSubmit()
  await app.wait('共找到')
  expect(app.text()).not.toMatch(/审核通过|审核驳回/)
  await app.tap(order.vin)
  await app.wait('订单信息')
  await app.tap('审核报告')
  expect(app.route).toBe(AUDIT)
  await app.tap('查看检测报告')
  await app.wait(() => app.route !== AUDIT)
  await goWindow(AUDIT, { id: order.id })
  await app.tap('提交')
  await app.wait('请选择是否为事故车')
  await app.tap('审核驳回')
  await app.type('请输入驳回原因', '报告模糊')
  await app.tap('提交')
  await app.wait(() => order.auditStatus === '2')
  expect(order).toMatchObject({ orderResultTesting: '8', testingCancel: '报告模糊' })
  expect(panel.asked.filter(({ service }) => service === 'browser')).toEqual([])
})

test('an inspector who may audit uploaded reports decides about them', async () => {
  const app = await openApp('inspector', '/pages/testing/testingList/testingList')
  const order = inspectionOrders.rows.find(({ marketId, auditStatus }) => marketId === '671' && auditStatus === '0')!
  await goWindow(DETAIL, { id: order.id })
  await app.tap('审核报告')
  await app.tap('请选择检测结果')
  await app.tap('非事故车(检测通过)')
  await app.tap('确定')
  await app.tap('提交')
  await app.wait(() => order.auditStatus === '1')
})
