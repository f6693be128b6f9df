import { expect, it } from 'vitest'

import {
  formateStatusByObj,
  getArrGoodsResult,
  getGoodsPriceStrCarCondition,
  isContainPenghaiMaintenanceByObj,
  isShowRefund,
} from './reportGoods'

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
