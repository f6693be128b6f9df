import { expect, test } from 'vitest'

import type { Invoice } from '@/api/invoice'
import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { invoices } from '#sandbox/records/invoices'

import { printed } from './printed'
import { sectionsOf } from './sections'

const BLANK = { marketId: '671', isIndicators: '0', billStatus: '0' }
test.each([
  [{}, '开票 车辆 卖方 买方'],
  [{ isIndicators: '1' }, '基本 开票 车辆 卖方 买方'],
  [{ marketId: '686', agencyMasterName: '张伟民' }, '基本 开票 车辆 卖方 买方 买方代办'],
  [{ sellAgencyMasterPhone: '13905710001' }, '开票 车辆 卖方 买方 卖方代办 其他照片'],
  [{ otherPath: 'a.jpg,,b.jpg', thirdSignUrl: 'c.png' }, '开票 车辆 卖方 买方 其他照片 签名'],
])('an invoice with %j has the parts %s', (own, tabs) => {
  const sections = sectionsOf({ ...BLANK, ...own } as unknown as Invoice)
  expect(sections.map(({ tab }) => tab).join(' ')).toBe(tabs)
  expect(sections.find(({ tab }) => tab === '其他照片')?.photos?.length ?? 0).toBe('otherPath' in own ? 2 : 0)
})

const RECORD = { marketName: '钱江二手车市场', newMasterName: '方雅琴', transactionPrice: 88000, invoiceType: '0' }
const FORM = {
  drawerType: '01',
  sellerName: '宏达名车',
  buyerName: '滨江名车',
  buyerTaxNo: '9133',
  sellerAddress: '钱江路',
}
test.each([
  [
    RECORD,
    null,
    { price: '88000', dealer: { name: '' }, market: { name: '钱江二手车市场' }, buyer: { name: '方雅琴' } },
  ],
  [
    RECORD,
    { ...FORM, invoiceType: '0', electricInvoiceDetails: [{ goodsTotalPrice: 1200.5 }] },
    { price: '1200.50', priceInWords: '壹仟贰佰元伍角', dealer: { name: '宏达名车', address: '钱江路', code: '' } },
  ],
  [
    { ...RECORD, invoiceType: '1' },
    { ...FORM, invoiceType: '1' },
    { red: true, dealer: { name: '滨江名车', code: '9133' }, buyer: { name: '滨江名车' } },
  ],
  [RECORD, { ...FORM, drawerType: '03' }, { dealer: { name: '' }, market: { name: '宏达名车', code: '9133' } }],
])('%j issued as %j is printed so', (record, form, expected) => {
  expect(printed(record as unknown as Invoice, form)).toMatchObject(expected)
})

test('a dealer’s invoice can be looked at as it is printed, and a missing video says so', async () => {
  const app = await openApp('market')
  const invoice = invoices.rows.find((one) => one.drawerType === '01' && one.invoiceNumber && one.marketId === '671')!
  void goWindow('/pages/ticket/ticketInfo/ticketInfoVer2', { id: invoice.id, marketId: '671' })
  await app.wait('暂无视频')
  await app.tap('预览')
  await app.wait('二手车销售统一发票')
  await app.wait(invoice.subCompanyName)
  expect(app.calls('/baiwang/getUsedcarissueByInvoiceNo')[0]!.body).toEqual({
    invoiceCode: invoice.invoiceNumber,
    invoiceNo: invoice.invoiceNumber,
    marketId: '671',
    drawerType: '01',
  })
})
