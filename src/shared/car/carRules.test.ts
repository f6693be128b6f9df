import { expect, it } from 'vitest'

import type { Car } from '@/api/car'
import { merged } from '@/common/pick'

import {
  approvalBadge,
  bannerList,
  brandedName,
  carStateMenuIsFlag,
  chuRuStateFlag,
  dateFix,
  NO_PICTURE,
  screenCarStateFilter,
  testDisplacement,
  Wholesale,
} from './carRules'

const car = (fields: Partial<Car>) => fields as Car

it.each([
  [[null, null, null, null], '暂无出入场记录', ''],
  [['0', null, null, null], '暂无出入场记录', ''],
  [['0', '2024-01-05 10:00:00', '1', '2024-01-05 09:00:00'], '已入场', '2024-01-05 10:00:00'],
  [['0', '2024-01-05 10:00:00', '1', '2024-01-05 11:00:00'], '已出区', '2024-01-05 11:00:00'],
  [['1', '2024-01-05 10:00:00', '0', '2024-01-05 10:00:00'], '已出场', '2024-01-05 10:00:00'],
  [['0', null, '0', '2024-01-05 11:00:00'], '已入区', '2024-01-05 11:00:00'],
  [['7', '2024-01-05 10:00:00', null, null], '', '2024-01-05 10:00:00'],
])('tells of the gates %j: %s', ([inOutState, inOutTime, inOutAreaState, inOutAreaTime], text, time) =>
  expect(chuRuStateFlag({ inOutState, inOutTime, inOutAreaState, inOutAreaTime })).toMatchObject({ text, time }),
)

it.each([
  ['大众', '帕萨特', '2026款', '大众 帕萨特 2026款'],
  ['标致', '标致408', '2024款', '标致408 2024款'],
  ['LYNK&CO 领克', '领克01', '2018款', '领克01 2018款'],
  ['标致', null, null, '标致'],
  [null, '领克01', '', '领克01'],
])('names the car %s, %s, %s', (brandName, seriesName, styleName, name) =>
  expect(brandedName({ brandName, seriesName, styleName })).toBe(name),
)

it.each([
  [2, '0', '2.0T'],
  ['1.5', '1', '1.5L'],
  [60, '2', '60.0KW'],
  [1.8, null, '1.8'],
  [1.8, undefined, ''],
  ['', '0', '未知'],
])('writes displacement %s of kind %s as %s', (displacement, isTurboCharger, text) =>
  expect(testDisplacement({ displacement, isTurboCharger })).toBe(text),
)

it.each([
  [{ isCarType: '1', examineState: '3' }, '出库待审核'],
  [{ isCarType: '1', examineState: '5' }, '驳回出库'],
  [{ isCarType: '1', examineState: '9' }, undefined],
  [{ isCarType: '1', examineState: 'B', isInvoice: '1', invoiceAt: '2024-01-05' }, '已开票'],
  [{ isCarType: '1', examineState: '', isInvoice: '1', invoiceAt: '2024-01-05' }, undefined],
  [{ isCarType: '2', examineState: '0', isInvoice: '1', invoiceAt: '2024-01-05' }, undefined],
  [{ isCarType: '2', indicatorsVerifyStatus: '3' }, '解绑待审核'],
])('marks the picture of %o with %s', (fields, label) => expect(approvalBadge(car(fields))?.label).toBe(label))

it('lists pictures: licence for those who may see it, then the car, then the nameplate', () => {
  const papers = car({ drivingLicenseUrl: 'a,b', nameplateUrl: 'x,y', coverUrl: 'c' })
  expect(bannerList(papers, true)).toEqual(['a', 'b', 'c', 'x', 'y'])
  expect(bannerList({ ...papers, displayImgUrl: 'd,e' }, false)).toEqual(['d', 'e', 'x', 'y'])
  expect(bannerList(car({ nameplateUrl: 'x' }), true)).toEqual([NO_PICTURE, 'x'])
})

it('takes over what was changed, but nothing empty and nothing new', () => {
  const old = { id: '1', frozenStatus: '1', rFid: 'E28' }
  expect(merged(old, { id: '1', frozenStatus: '0', rFid: '', extra: 'x' } as Partial<typeof old>)).toEqual({
    id: '1',
    frozenStatus: '0',
    rFid: 'E28',
  })
})

it('reads the wholesale right of merchant or user', () => {
  const offered = {
    isWholesaleSale: '1',
    isWholesaleSaleMarket: '1',
    wholesaleDealer: '有效',
    wholesaleDealerUser: '无效',
  }
  expect(Wholesale(car({ ...offered, isWholesaleSaleUser: '1' }), 'valid')).toBe(true)
  expect(Wholesale(car({ ...offered, isWholesaleSaleUser: '0' }), 'invalid')).toBe(true)
  expect(Wholesale(car({ ...offered, isWholesaleSaleUser: '1', isWholesaleSaleMarket: '0' }), 'valid')).toBe(false)
})

it('offers the states that the rules of the market lead through', () => {
  const none = { isInExamine: '1', isOutExamine: '1', isShelfExamine: '1', isOutInvoice: '0' }
  expect(carStateMenuIsFlag(none)).toEqual(['0', '1', '2'])
  expect(carStateMenuIsFlag({ ...none, isCardOpen: '1', isOutInvoice: '1' })).toEqual(['0', '1', '2', '3', '4'])
  expect(screenCarStateFilter(['5', '1'])).toEqual(['6', '7', '8', '5'])
  expect(dateFix('2021-06-03') + dateFix('2021-06') + dateFix(null)).toBe('2021-062021-06')
})
