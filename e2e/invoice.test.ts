import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { happen } from '../sandbox/happenings'
import { drafts, invoices } from '../sandbox/records/invoices'
import { memberOf } from '../sandbox/records/members'
import { newPhone, open, photograph, see, signIn, tap, top } from './phone'

const LIST = '/pages/ticket/list/listShudianPage'
const VIN = 'LSVAM4187C2188888'

/** Both parties and the car come from their papers. */
async function enter(page: Page, phones: string[]) {
  for (const [index, phone] of phones.entries()) {
    // A tile with a picture is none any more.
    await photograph(page, top(page).getByRole('button', { name: '上传人像面' }).first())
    await top(page).getByPlaceholder('请输入电话').nth(index).fill(phone)
  }
}
async function enterCar(page: Page) {
  await photograph(page, '上传行驶证正本', `${VIN}.jpg`)
  await page.getByPlaceholder('请输入机动车证书号码').fill('330012345678')
  await page.getByPlaceholder('请输入成交价格').fill('95000')
}
const card = (page: Page) => top(page).locator('.invoice-card', { hasText: VIN })

test('a merchant enters an invoice, pays, has it issued at the window, and voids it', async () => {
  const page = await newPhone()
  await signIn(page, 'merchan')
  await page.waitForURL(/index_v3/)
  await open(page, LIST)
  await tap(page, '开票')
  await page.waitForURL(/addTicketFinalPage/)
  await enter(page, ['13857100001', '13857100002'])
  await enterCar(page)
  await tap(page, '提交')
  await see(page, '您确认购买此服务吗？')
  await tap(page, '确定')
  await see(page, '提交成功')
  const invoice = invoices.rows.find(({ vin }) => vin === VIN)!
  const balance = memberOf(invoice.subCompanyId).moneyChargeSurplus
  await tap(page, '返回')
  await card(page).getByText('已缴费').waitFor()
  await card(page).getByText('未开票').waitFor()

  happen('invoiceIssued', invoice.id)
  await open(page, LIST)
  await card(page).getByText('已开票').waitFor()
  await card(page).getByRole('button', { name: '更多' }).click()
  await tap(page, '作废')
  await tap(page, '退还办理业务')
  await page.getByPlaceholder('请输入作废原因').fill('买方反悔')
  await tap(page, '确定')
  await card(page).getByRole('button', { name: '已作废' }).click()
  await see(page, '买方反悔')
  expect(memberOf(invoice.subCompanyId).moneyChargeSurplus).toBe(balance + 180)
})

test('an invoice that was begun is there after the app was closed, and is gone on with', async () => {
  const page = await newPhone()
  await signIn(page, 'merchan')
  await page.waitForURL(/index_v3/)
  await open(page, '/pages/ticket/addTicket/addTicketMiddlePage')
  await page.waitForURL(/addTicketFinalPage/)
  await enterCar(page)
  await tap(page, '保存为草稿')
  await see(page, '草稿箱保存成功')
  const kept = drafts.rows.length

  await open(page, '/pages/ticket/draftsPage/draftsListPage')
  await top(page).locator('article', { hasText: VIN }).getByRole('button', { name: '继续编辑' }).click()
  await page.waitForURL(/addTicketFinalPage/)
  await enter(page, ['13857100001', '13857100002'])
  await tap(page, '提交')
  await tap(page, '确定')
  await see(page, '提交成功')
  const invoice = invoices.rows.find(({ vin, invoiceStatus }) => vin === VIN && invoiceStatus === '0')
  expect(invoice).toMatchObject({ transactionPrice: 95000, regCertificateNum: '330012345678' })
  expect(drafts.rows).toHaveLength(kept - 1)
})
