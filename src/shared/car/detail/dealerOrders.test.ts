import { expect, test } from 'vitest'

import type { Car } from '@/api/car'
import type { PurchaseOrder, SaleOrder } from '@/api/companyCar'

import { invoiceState, isHeld, type Kept, mayBuy, maySell } from './dealerOrders'

const car = { state: '1', firstTesting: '2' } as Car
const bank = (buyOrderStatus: string) => ({ localBankClearType: '0', buyOrderStatus }) as Kept<PurchaseOrder>
const online = (carStatus: string) => ({ localBankClearType: '1', carStatus }) as Kept<PurchaseOrder>
const sold = (sellCarStatus: string) => ({ localBankClearType: '1', sellCarStatus }) as Kept<SaleOrder>

test('offers a purchase unless most orders live', () => {
  expect(mayBuy(car, [])).toBe(true)
  expect(mayBuy(car, [bank('1'), online('5')])).toBe(true)
  expect(mayBuy(car, [bank('1'), bank('2'), bank('3')])).toBe(false)
  expect(mayBuy({ ...car, state: '3' }, [])).toBe(false)
})

test.each<
  [offered: boolean, purchases: Kept<PurchaseOrder>[], sales: Kept<SaleOrder>[], inspection?: string, car?: object]
>([
  [false, [], []],
  [false, [online('1')], []],
  [true, [online('2')], []],
  [true, [online('2')], [sold('3')]],
  [false, [online('2')], [sold('1')]],
  [false, [bank('2')], []],
  [true, [bank('2')], [], '0'],
  [false, [bank('2')], [], '1'],
  [true, [bank('2')], [], '1', { orderSn: 'JC1' }],
])('offers a sale: %s for %o after %o', (offered, purchases, sales, inspection, more) => {
  expect(maySell({ ...car, ...more }, purchases, sales, inspection)).toBe(offered)
})

test.each<[held: boolean, purchases: Kept<PurchaseOrder>[], sales: Kept<SaleOrder>[]]>([
  [false, [], []],
  [true, [bank('0')], []],
  [false, [bank('3'), online('4')], []],
  [true, [bank('2')], [sold('3')]],
  [true, [bank('2')], [sold('1')]],
  [false, [bank('2')], [sold('2')]],
])('an order holds the car: %s for %o and %o', (held, purchases, sales) => {
  expect(isHeld(purchases, sales)).toBe(held)
})

test('tells how far the invoice of a transfer has come', () => {
  const label = (order: object, purchase = true) => invoiceState(order as PurchaseOrder, purchase)?.label
  expect(label({ invoiceId: '7', isInvoiceTransfer: '0', transferStatus: '0' })).toBe('已录入')
  expect(label({ invoiceId: '7', isInvoiceTransfer: '1', transferStatus: '1' })).toBe('已开票')
  expect(label({ isInvoiceTransfer: '1' })).toBe('已开票')
  expect(label({ isInvoiceTransfer: '1' }, false)).toBe('未开票')
  expect(label({ transferStatus: '3' }, false)).toBe('已取消')
})
