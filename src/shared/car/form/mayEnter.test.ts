import { expect, it } from 'vitest'

import { notice } from '@/frame/layers'
import { answerWith } from '@/test/answers'

import { carGetParkingLot, carGetParkingLotByAreaId, getIndicatorsLots } from './mayEnter'

it('checks for room before a car is entered', async () => {
  answerWith({ '/car/getParkingLot/m1': { code: 200, message: '还剩1个车位' } })
  expect([await carGetParkingLot('m1'), notice.text]).toEqual([true, '还剩1个车位'])
  answerWith({ '/car': { code: 500, message: '指标不足' } })
  expect([await carGetParkingLot('m1'), notice.text]).toEqual([false, '当前车位数已满，不能进行录车操作'])
  expect([await getIndicatorsLots('m1'), notice.text]).toEqual([false, '指标不足'])
  const asked = answerWith({})
  expect(await getIndicatorsLots('m1')).toBeUndefined()
  asked.splice(0)
  expect([await carGetParkingLotByAreaId('1a1', 'm1', ''), asked.length]).toEqual([undefined, 0])
})
