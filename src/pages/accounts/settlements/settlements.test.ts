import { expect, test } from 'vitest'

import { openApp } from '@/test/app'
import { finished } from '#sandbox/records/settlements'

import { unpack } from './settlement'

test('packed cars survive missing fields', () => {
  expect(unpack({ id: '1', carArr: '' })).toEqual([])
  expect(unpack({ id: '1' })).toEqual([])
  expect(unpack({ id: '1', carArr: 'a|VIN1|69000|标致408|/p.jpg|1,b|VIN2' })).toMatchObject([
    { vin: 'VIN1', price: '69000', name: '标致408', way: '全款' },
    { vin: 'VIN2', price: 0, name: '', way: '' },
  ])
})

test('a settlement of several cars adds up those it knows and tells of the others', async () => {
  const app = await openApp('merchan')
  const { id, cars } = finished.rows.find((one) => one.cars.length === 3 && one.marketId === '671')!
  app.close()
  const page = '/pages/sellSystem/settleBenefit/settleBenefitDetailPage'
  const opened = await openApp('merchan', page, { id, type: '1' })
  await opened.wait(cars[2]!.vin)
  expect(opened.text()).not.toContain('加载失败')
  expect(opened.text()).toContain(finished.find(id)!.shareAmount.toLocaleString('en-US'))
})
