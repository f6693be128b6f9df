import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'

import type { Invoice } from '@/api/invoice'
import { storage } from '@/phone/storage'

import TransferInvoiceCard from './TransferInvoiceCard.vue'

const OPEN = { marketId: '671', invoiceStatus: '0', billStatus: '0', paymentStatus: '0', invoiceType: '0' }
const ISSUED = { ...OPEN, invoiceStatus: '1', paymentStatus: '1' }

test.each([
  ['merchan', OPEN, '待缴费 未开票', '删除 编辑 取消'],
  ['merchan', { ...OPEN, paymentStatus: '1' }, '已缴费 未开票', '删除 取消'],
  ['merchan', ISSUED, '已缴费 已开票', ''],
  ['market', OPEN, '待缴费 未开票', '删除 编辑'],
  ['market', ISSUED, '已缴费 已开票', '取消'],
  ['admine', ISSUED, '已缴费 已开票', '取消'],
  ['market', { ...ISSUED, billStatus: '1' }, '已缴费 已作废', ''],
  ['merchan', { ...OPEN, marketId: 'caf', isPaymentOrderNo: '0' }, '待绑定 未开票', '删除 编辑 取消'],
])('%s sees an invoice %j as %s and may %s', (role, invoice, states, actions) => {
  storage.set('qx', role)
  const rights = ['delete', 'modifyTicket', 'cancelTicket'].map((key) => [`sellsystemBuyTransfer:list:${key}`, true])
  storage.set('levels', Object.fromEntries(rights))
  const card = mount(TransferInvoiceCard, { props: { invoice: { id: '7', createdAt: '', ...invoice } as Invoice } })
  const texts = (selector: string) =>
    card
      .findAll(selector)
      .map((part) => part.text().trim())
      .join(' ')
  expect(texts('header > span:last-child > *')).toBe(states)
  expect(texts('footer button')).toBe(actions)
  expect(card.get('h3').text()).toBe('暂无')
})
