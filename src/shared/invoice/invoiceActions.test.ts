import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'

import type { Invoice } from '@/api/invoice'
import { storage } from '@/phone/storage'

import { useInvoiceActions } from './useInvoiceActions'

beforeEach(() => setActivePinia(createPinia()))

const KEYS = 'delivery redDelivery remoteAuth modifyTicket changeTicket relocationEntry invalid cancelTicket delete'
const OPEN = { invoiceStatus: '未开票', paymentStatus: '0', invoiceType: '0' }
const ISSUED = {
  invoiceStatus: '已开票',
  paymentStatus: '1',
  invoiceType: '0',
  paperInvoiceFlag: '1',
  isTaxJoin: '1',
  invoiceTaxNo: '91330108MA2CC7X041',
}
const SIGNED = { isRemoteRealNameAuth: '1', isSellEnterprise: '1' }

test.each([
  ['merchan', OPEN, '编辑 取消 删除', KEYS],
  ['merchan', OPEN, '编辑', 'modifyTicket'],
  ['market', OPEN, '编辑 删除', KEYS],
  ['group', OPEN, '取消', ''],
  ['market', { ...OPEN, paymentStatus: '1' }, '删除', KEYS],
  ['market', ISSUED, '蓝票交付 换票 改迁录入 作废', KEYS],
  ['market', { ...ISSUED, invoiceType: '1' }, '红票交付 换票 改迁录入 作废', KEYS],
  ['market', { ...ISSUED, paperInvoiceFlag: '0' }, '换票 改迁录入 作废', KEYS],
  ['market', { ...ISSUED, invoiceTaxNo: null, ...SIGNED }, '远程认证 换票 改迁录入 作废', KEYS],
  ['market', { ...ISSUED, invoiceStatus: '已作废', ...SIGNED }, '远程认证', KEYS],
  ['market', { ...ISSUED, invoiceStatus: '已作废', ...SIGNED, isSellEnterprise: '2' }, '', KEYS],
])('%s may do with %j: %s', async (role, invoice, texts, keys) => {
  storage.set('qx', role)
  storage.set('levels', Object.fromEntries(keys.split(' ').map((key) => [`ticket:list:${key}`, true])))
  const { buttons } = useInvoiceActions({ reload: () => {}, remove: () => {} })
  const shown = buttons({ id: '1', marketId: '671', ...invoice } as Invoice).map(({ text }) => text)
  const all = texts.split(' ').filter(Boolean)
  // Three and more: the most urgent one, and the way to the others.
  expect(shown).toEqual(all.length > 2 ? ['更多', all[0]] : all)
  const dealers = useInvoiceActions({ reload: () => {}, remove: () => {}, voids: () => false })
  expect(dealers.buttons(invoice as Invoice).some(({ text }) => text === '作废')).toBe(false)
})
