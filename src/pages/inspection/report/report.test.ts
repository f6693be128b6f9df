import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { inspectionOrders } from '#sandbox/records/orders'

const REPORT = '/pages/testing/testingInfo/testingInfo'
const ORDERS = '/pages/testing/testingOrdinaryList/testingOrdinaryList'

test('a part of the report that fails leaves the others as they are', async () => {
  const app = await openApp('market', ORDERS)
  const { orderSn } = inspectionOrders.rows.find(
    ({ marketId, testingCompany, orderResultTesting, testAssay }) =>
      marketId === '671' && testingCompany === '1' && orderResultTesting === '2' && testAssay === '1',
  )!
  for (const part of ['carFlaw', 'carSummary', 'carCertificates', 'certificationResults', 'carPhotoQuery']) {
    app.next({ path: `/mailtruck/${part}`, code: 500, message: '服务繁忙' })
    await goWindow(REPORT, { orderSn })
    await app.wait('表显里程（KM）')
    expect(app.text()).toMatch(/燃料种类\s*(汽油|纯电动|混动|柴油)/)
  }
})

test('counts that could not be read are not taken for none', async () => {
  const app = await openApp('market', ORDERS)
  app.next({ path: '/mailtruck/screenResultAppStatistics', code: 500, message: '服务繁忙' })
  await goWindow(ORDERS)
  await app.wait('-辆检测中，-辆待检测')
  await app.tap('时间')
  await app.tap('确定')
  expect(app.calls('/testing/selectByMany').at(-1)!.body).toMatchObject({
    startTime: expect.stringContaining('00:00:00'),
    endTime: expect.stringContaining('23:59:59'),
  })
})
