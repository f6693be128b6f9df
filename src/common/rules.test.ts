import { expect, it, vi } from 'vitest'

import { handleOrderResultArr } from '@/common/orderResults'
import { getSigners } from '@/pages/invoices/signers'
import {
  formateStatusByObj,
  getArrGoodsResult,
  getGoodsPriceStrCarCondition,
  isContainPenghaiMaintenanceByObj,
  isShowRefund,
} from '@/pages/reports/reportGoods'
import { computedKuLing } from '@/shared/car/detail/stockAge'

import { dealEncodeUrl, dealStrToArr, isImgByUrl } from './addresses'

it('lays out packed texts without touching filled fields or the given record', () => {
  const packed = { orderSn: 'own', orderResultArr: '2,N-1,key,N,3,2024-01-05 10:00:00,张三,http://report.example/1' }
  const before = structuredClone(packed)
  expect(handleOrderResultArr([packed])).toEqual([
    {
      ...packed,
      testingCompany: '2',
      sKeyId: 'key',
      orderResultTesting: '3',
      orderCreateTime: '2024-01-05 10:00:00',
      testDate: '2024-01-05 10:00:00',
      testName: '张三',
      chaTestUrl: 'https://report.example/1',
    },
  ])
  expect(packed).toEqual(before)
})

it.each([
  [
    { serviceChargeType: '1|5|null|1|3000' },
    { serviceChargeType: '1', serviceChargeScale: '5', isCapCost: '1', capCostAmount: '3000' },
  ],
  [{ serviceChargeType: 'null|5' }, { serviceChargeType: 'null|5', serviceChargeScale: '5' }],
  [{ blackArr: '1|事故' }, { blackArr: '1|事故', blackCar: '1', abnormalCauses: '事故' }],
  [
    { blackCar: '0', blackArr: '1|事故' },
    { blackCar: '0', blackArr: '1|事故' },
  ],
])('lays out %o', (record, expected) => expect(handleOrderResultArr(record)).toEqual(expected))

const parts = (...names: string[]) =>
  JSON.stringify(names.map((subType) => ({ subType, goodsSource: '1', reportFormat: '2' })))

it('tells the reports of an order apart', () => {
  const order = {
    goodsType: '0',
    goodsSource: '1',
    orderId: '7',
    subType: parts('碰撞记录', '维保记录', '电池健康', '其他'),
    collisionResult: '0',
    collisionReport: 'https://report.example/1',
    batteryResult: '0',
  }
  expect(getArrGoodsResult(order)).toEqual([
    { label: '碰撞记录', status: 1, reportUrl: 'https://report.example/1', reportType: '2' },
    { label: '维保记录', status: 0 },
    {
      label: '电池健康',
      status: 1,
      reportUrl: '/pages/loosInsurance/carConditionPage/reportPages/batteryReportPage?orderId=7',
      reportType: '100',
    },
  ])
  expect(getArrGoodsResult({ goodsType: '2', maintenanceResult: '1' })).toEqual([{ label: '维保记录', status: 2 }])
  expect(getArrGoodsResult({ goodsType: '0', subType: 'no list' })).toEqual([])
})

it.each([
  [{ goodsType: '3', batteryResult: '1', backSerialNumber: '0' }, false],
  [{ goodsType: '3', batteryResult: '1', backSerialNumber: '1' }, true],
  [{ goodsType: '0', subType: parts('维保记录'), maintenanceResult: '1', maintenanceBackSerialNumber: '1' }, true],
  [{ goodsType: '0', maintenanceResult: '1', maintenanceBackSerialNumber: '1' }, false],
])('offers a refund for %o: %s', (order, offered) => expect(isShowRefund(order)).toBe(offered))

it('names prices and states of report goods', () => {
  expect(getGoodsPriceStrCarCondition({ goodsSource: '1', goodsType: '2', goodsPrice: 39 })).toBe('39起')
  expect(getGoodsPriceStrCarCondition({ goodsSource: '1', goodsType: '2' })).toBe('29起')
  expect(getGoodsPriceStrCarCondition({ goodsSource: '1', goodsType: '3', goodsPrice: 49 })).toBe(49)
  expect(isContainPenghaiMaintenanceByObj({ goodsSource: '3', subType: parts('维保记录') })).toBe(true)
  expect(formateStatusByObj({ orderStatus: '0' })).toBe('3')
  expect(formateStatusByObj({ orderStatus: '0', serialNumberOther: 'p' })).toBe('0')
})

it('lists the signers of the chosen contracts once, in their order', () => {
  const templates = [
    { id: 'a', signatoryList: ['2', '1'] },
    { id: 'b', signatoryList: ['3', '1'] },
    { id: 'c', signatoryList: ['4'] },
  ]
  expect(getSigners(templates, ['a', 'b'])).toEqual(['1', '2', '3'])
  expect(getSigners(templates)).toEqual([])
})

it('counts the days in stock', () => {
  const stay = { createdAliasAt: '2024-01-01 10:00:00.0', stockOutAliasAt: '2024-01-11 09:00:00' }
  expect(computedKuLing({ ...stay, state: '2' })).toBe('10')
  vi.useFakeTimers({ now: new Date(2024, 0, 4, 0, 24) })
  expect(computedKuLing({ ...stay, state: '1' })).toBe('3')
  vi.useRealTimers()
})

it('handles lists of addresses', () => {
  expect(dealStrToArr('a, ,b,,c ')).toEqual(['a', 'b', 'c '])
  expect(decodeURIComponent(dealEncodeUrl({ a: '50%' })!)).toBe('{"a":"50%25"}')
  expect([isImgByUrl('a.JPG'), isImgByUrl('a.jpeg'), isImgByUrl('jpg')]).toEqual([false, true, false])
})
