import { expect, test } from 'vitest'

import { type GateCar, passageBody, PDAInOut } from '@/api/gateReader'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'
import { passages } from '#sandbox/records/gates'
import { monthCards, shownCard } from '#sandbox/records/monthCards'

import { factsOf, kindOf } from './gateCar'

const car = (own: Partial<GateCar>): GateCar => ({
  id: 'c',
  marketId: '671',
  merchantId: null,
  merchantName: '车行',
  controlType: '2',
  frozenStatus: '0',
  ...own,
})
const [early, late] = ['2024-05-01 08:00:00', '2024-05-01 09:30:00']
test.each([
  ['a frozen car says why', { controlType: '1', freezingType: '2' }, '已冻结：金融冻结', '车架号'],
  ['also with its merchant', { controlType: '1', freezingType: '1' }, '已冻结：商户冻结', '车架号'],
  [
    'the market wins at equal times',
    { controlType: '3', inOutState: '0', inOutTime: early, inOutAreaState: '0', inOutAreaTime: early },
    '整备车',
    '已入场 2024-05-01 08:00',
  ],
  [
    'the later passage counts',
    { controlType: '3', inOutState: '0', inOutTime: early, inOutAreaState: '1', inOutAreaTime: late },
    '整备车',
    '已出区 2024-05-01 09:30',
  ],
  [
    'temporary cars have codes of their own',
    { controlType: '6', inOutSiteState: '2', inOutSiteTime: late, inOutState: '1', inOutTime: early },
    '临时车',
    '已出场 2024-05-01 09:30:00',
  ],
  [
    'a pass that has ended',
    { controlType: '5', effectiveStartTime: early, efectiveEndTime: late },
    '业务车',
    '无效 2024/05/01 - 2024/05/01',
  ],
])('%s', (_, own, kind, facts) => {
  expect(kindOf(car(own))[0]).toBe(kind)
  expect(
    factsOf(car(own))
      .flat()
      .join(' ')
      .replace(/ (出入时间|有效期)/g, ''),
  ).toContain(facts)
})

test('a passage tells by what the car is known', () => {
  const gate = { doorId: 'd', inOutName: '东门', isInOut: '0' }
  const body = passageBody(car({ controlType: '3', plateNumber: '浙A1', imgUrl: 'a,b' }), gate, '1', 0)
  expect(body).toMatchObject({ currentPlateNumber: '浙A1', rFid: '', imgUrl: 'a,b', camIp: null, merchantId: '' })
  expect(Object.keys(body)).toHaveLength(15)
})

test('a car is found by its plate and let out through a gate that leads out', async () => {
  const app = await openApp('market')
  const { goWindow } = await import('@/frame')
  await goWindow('/pages/PDA/index/index')
  const found = cars.rows.find(
    ({ marketId, inOutState, state, frozenStatus, rFid }) =>
      marketId === '671' && inOutState === '0' && state === '1' && frozenStatus === '0' && rFid,
  )!
  await app.type('RFID', found.rFid!)
  await app.tap('立即查询')
  await app.wait('库内车')
  await app.tap('外场出入场')
  await app.tap('请选择道闸出入口')
  await app.tap('确定')
  await app.wait('请选择道闸出入口')
  await app.tap('东门出口')
  await app.type('请输入道闸名称', '入口')
  await app.tap('确定')
  expect(app.text()).not.toContain('道闸出入口东门出口')
  await app.type('请输入道闸名称', '')
  await app.tap('东门出口')
  await app.tap('确定')
  await app.tap('外场进场')
  expect(app.calls('/car/isPDAInOut')).toHaveLength(0)
  await app.tap('外场出场')
  await app.wait('修改状态成功')
  expect(app.route).toBe('/pages/PDA/index/index')
  expect(passages.rows[0]).toMatchObject({ carId: found.id, carState: '2', isAuto: '0' })
})

test('the trigger of the reader shows the car in reach', async () => {
  const found = cars.rows.find(({ marketId, state, rFid }) => marketId === '671' && state === '1' && rFid)!
  const { tagsInReach } = await import('@/phone/rfid')
  tagsInReach.unshift(found.rFid!)
  const app = await openApp('market', '/pages/PDA/index/index')
  await app.wait('请贴近RFID')
  dispatchEvent(new KeyboardEvent('keydown', { key: 'F9' }))
  await app.wait(found.vin)
  dispatchEvent(new KeyboardEvent('keydown', { key: 'F9' }))
  expect(app.calls('/car/PDAControl')).toHaveLength(1)
})

test('a frozen car stays where it is', async () => {
  const app = await openApp('market')
  const { goWindow } = await import('@/frame')
  const frozen = cars.rows.find(
    ({ marketId, frozenStatus, currentPlateNumber }) =>
      marketId === '671' && frozenStatus === '1' && currentPlateNumber,
  )!
  await goWindow('/pages/PDA/newInfo/newInfo', { plate: frozen.currentPlateNumber, marketId: '671' })
  await app.wait('冻结车辆，禁止出场')
  expect(app.text()).not.toContain('外场出入场')
})

test('the barrier opens once for a car whose answer was lost', async () => {
  const app = await openApp('market')
  const { goWindow } = await import('@/frame')
  const { licensePlate, id } = monthCards.rows.find((card) => shownCard(card).status === '有效')!
  await goWindow('/pages/PDA/index/index')
  await goWindow('/pages/PDA/newInfo/newInfo', { plate: licensePlate, marketId: '671' })
  await app.tap('外场出入场')
  await app.tap('请选择道闸出入口')
  await app.tap('东门出口')
  await app.tap('确定')
  app.next({ path: '/car/isPDAByLicensePlate', lost: true })
  await app.tap('外场出场')
  await app.wait('修改状态成功')
  expect(passages.rows.filter(({ carId }) => carId === id)).toHaveLength(1)
  expect(await PDAInOut(id, 1)).toMatchObject({ message: '车辆已出场' })
})
