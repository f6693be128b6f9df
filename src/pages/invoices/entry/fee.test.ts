import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { drafts, invoices } from '#sandbox/records/invoices'
import { merchantsOf } from '#sandbox/records/merchants'

import { discountOf } from './fee'

const FINAL = '/pages/ticket/addTicket/addTicketFinalPage'
const OLDER = '/pages/ticket/addTicket/addTicket'
const SAVED = '开票申请已提交'

test.each([
  ['merchan', FINAL, '您确认购买此服务吗', 0],
  ['merchan3', FINAL, '不允许透支', 0],
  ['merchan3', OLDER, '余额不足，将以市场默认金额收费，是否继续提交订单？', 0],
  ['merchan5', FINAL, '¥0', 0],
  ['merchan7', FINAL, SAVED, 1],
  ['merchan8', FINAL, '暂时无法开票', 0],
  ['merchan8', OLDER, SAVED, 1],
  ['merchan9', FINAL, SAVED, 1],
  ['merchan4', FINAL, SAVED, 1],
])('%s submits in %s: %s', async (account, route, told, saved) => {
  const app = await openApp(account)
  const place = Number(/\d+/.exec(account)?.[0] ?? 1) - 1
  const { merchantId, merchantName } = merchantsOf('671')[place]!
  const entered = invoices.rows.find((one) => one.marketId === '671' && one.businessType === '本地过户')!
  const issuer = { isAgency: '2', subCompanyId: merchantId, subCompanyName: merchantName, merchantId, merchantName }
  drafts.add({ ...entered, ...issuer, id: 'd', draftBoxType: '1', subUserName: '' })
  await goWindow(route, { invoiceDraftsBoxId: 'd' })
  await app.wait(entered.vin)
  await app.tap('提交')
  await app.wait(told)
  expect(app.calls('/invoicePreEntry/save')).toHaveLength(saved)
})

test.each([
  [30, 50, true, 30],
  [30, 50, false, 50],
  [30, null, false, null],
  [0, 20, true, 20],
])('prices of %s and %s, party on record %s: %s less', (minRecordPrice, minInvoicePrice, usesRecord, less) =>
  expect(discountOf({ minRecordPrice, minInvoicePrice }, usesRecord)).toBe(less),
)
