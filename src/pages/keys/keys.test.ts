import { expect, test } from 'vitest'

import { openApp } from '@/test/app'
import { keyOf, keyOrders } from '#sandbox/records/keys'
import { inspectionOrders } from '#sandbox/records/orders'

import { type Keeper, keyStateText, stepsOf } from './keys'

const NOBODY: Keeper = { opensAll: false, merchant: false, dispatches: false, returns: false }
const merchant = { ...NOBODY, merchant: true }
const market = { ...NOBODY, opensAll: true, dispatches: true }
const returning = { ...NOBODY, opensAll: true, returns: true }
test.each([
  ['a merchant puts in a new key', merchant, '0', '9', true, 'put'],
  ['not after the inspection', merchant, '4', '2', true, ''],
  ['leaves it while the car waits', merchant, '1', '1', true, ''],
  ['takes it when the inspection is done', merchant, '3', '2', true, 'take'],
  ['the market opens every door, and assigns', market, '1', '9', true, 'take assign'],
  ['assigns nothing where nobody is assigned', market, '2', '1', false, 'put'],
  ['an inspector returns what he was given', returning, '1', 'A', true, 'take giveBack'],
  ['others only look', NOBODY, '1', 'A', true, ''],
] as const)('%s', (_, user, keyCabinetOrderStatus, orderResultTesting, dispatched, steps) => {
  const offered = Object.entries(stepsOf({ keyCabinetOrderStatus, orderResultTesting }, user, dispatched))
  expect(offered.flatMap(([step, may]) => (may ? [step] : [])).join(' ')).toBe(steps)
})

test('each side reads where the key is in its own words', () => {
  expect((['inspector', 'merchant', 'other'] as const).map((role) => keyStateText('1', role))).toEqual([
    '车商已存入',
    '检测师待取出',
    '车商已存入/检测师待取出',
  ])
})

test('a key goes its round between merchant and inspector', async () => {
  const fresh = () =>
    keyOrders.rows.find((one) => {
      const order = inspectionOrders.find(one.id)!
      return one.keyCabinetOrderStatus === '0' && order.orderResultTesting === '1' && order.merchantName === '宏达名车'
    })!
  const app = await openApp('merchan')
  const { goWindow } = await import('@/frame')
  const order = fresh()
  await goWindow('/pages/keyAdmin/updateKey', { id: order.id })
  await app.wait('打开柜门')
  await app.type('请输入停车位号', 'B12')
  await app.tap('请选择钥匙柜地址')
  await app.tap('检测车间门口')
  await app.tap('确定')
  await app.wait(() => !app.text().includes('请选择钥匙柜地址'))
  await app.tap('打开柜门')
  await app.wait('柜门已打开')
  expect(keyOf(inspectionOrders.find(order.id)!)).toMatchObject({
    keyCabinetOrderStatus: '1',
    stopPositionNumber: 'B12',
  })
})
