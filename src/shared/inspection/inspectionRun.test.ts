import { expect, it, test } from 'vitest'

import type { CheckGroup } from '@/api/testingProcess'
import { storage } from '@/phone/storage'
import { openApp } from '@/test/app'
import { happen } from '#sandbox/happenings'
import { inspectionOrders } from '#sandbox/records/orders'

import { continueOrder, findRun, keepAnswers, nextStep, reachStep, startInspection, startRun } from './inspectionRun'

const ORDERS = '/pages/testing/testingList/testingList'
const START = '/pages/testing/startTesting/startTesting'
const runOf = ({ id, carId, marketId, testAssay, orderSn }: (typeof inspectionOrders.rows)[0]) => ({
  id,
  carId,
  marketId,
  testAssay,
  orderSn: orderSn!,
})
const groups: CheckGroup[] = [{ topCategoryName: '外观检查', dataArray: [] }]

it.each([
  ['documents', [{ topCategoryName: '相关证件', dataArray: [] }], [], '1'],
  ['photos', groups, [{ secondaryClassificationName: '正面' }], '2'],
  ['check items', groups, [], '3'],
  ['what could not be read is not skipped', undefined, undefined, '1'],
  ['nor are photos', [], undefined, '2'],
])('the next step: %s', (_, template, photos, step) => expect(nextStep(template, photos)).toBe(step))

test('each order has one record, which its inspector alone goes on with', async () => {
  const app = await openApp('inspector', ORDERS)
  const [first, second] = inspectionOrders.rows.filter(
    ({ marketId, orderResultTesting }) => marketId === '671' && '01'.includes(orderResultTesting),
  )
  startRun(runOf(first!), false)
  startRun(runOf(second!), false)
  reachStep(first!.orderSn!, '3')
  keepAnswers(first!.orderSn!, groups, 1)
  // The same kind again: nothing is lost, and a step back does not count.
  startRun(runOf(first!), false)
  reachStep(first!.orderSn!, '1')
  expect(findRun(first!.orderSn!)).toMatchObject({ pageNum: '3', listPageIndex: 1 })
  expect(storage.get<unknown[]>('testListRecord')).toHaveLength(2)
  await continueOrder(first!)
  expect([app.route, app.query!.id]).toEqual(['/pages/testing/testingProject/testingProject', first!.id])

  // Another kind asks other things.
  startRun({ ...runOf(first!), testAssay: '3' }, false)
  expect(findRun(first!.orderSn!)).toMatchObject({ pageNum: '1', listPageObj: [], testAssay: '3' })

  storage.set('userId', 'somebody else')
  expect(findRun(first!.orderSn!)).toBeUndefined()
})

test('an unfinished inspection is named, and gives way to the next car or once it has ended elsewhere', async () => {
  const app = await openApp('inspector', ORDERS)
  const order = inspectionOrders.rows.find(
    ({ marketId, orderResultTesting }) => marketId === '671' && orderResultTesting === '0',
  )!
  const goOn = async (way = '继续检测') => {
    const begun = startInspection()
    await app.wait(`${order.currentPlateNumber}的检测尚未完成`)
    await app.tap(way)
    await begun
  }
  // Its key was never told, or is another one by now.
  for (const id of ['', 'gone']) {
    startRun({ ...runOf(order), id }, true)
    await goOn()
    expect(app.query).toMatchObject({ orderSn: order.orderSn, id: order.id })
  }
  startRun(runOf(order), true)
  await goOn()
  expect(app.query).toMatchObject({ orderSn: order.orderSn, id: order.id })
  await goOn('检测其他车辆')
  expect([app.route, app.query]).toEqual([START, {}])
  expect(findRun(order.orderSn!)).toBeDefined()
  happen('inspectionCancelled', order.id)
  await startInspection()
  expect(app.route).toBe(START)
  expect(findRun(order.orderSn!)).toBeUndefined()
})
