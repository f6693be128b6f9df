import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { happen } from '../sandbox/happenings'
import { newPhone, open, photograph, see, sent, signIn, tap, top } from './phone'

const VIN = 'LSVAM4187C2188888'
const LIST = '/pages/ticket/list/listShudianPage'

/** The buyer stands before the seller; the tile of a photographed card is gone. */
async function party(page: Page, place: number, phone: string) {
  await photograph(page, '上传人像面')
  await top(page).getByPlaceholder('请输入电话').nth(place).fill(phone)
}

test('an invoice is begun, taken up again, paid, issued and made void', async () => {
  const page = await newPhone()
  await signIn(page, 'merchan')
  await page.waitForURL(/index_v3/)

  // Begun: the car alone.
  await open(page, '/pages/ticket/addTicket/addTicketMiddlePage')
  await see(page, '行驶证正本')
  await photograph(page, '上传行驶证正本', `${VIN}.jpg`)
  await see(page, VIN)
  await tap(page, '保存为草稿')
  await see(page, '草稿箱保存成功')

  // Taken up again, with both parties.
  await open(page, '/pages/ticket/draftsPage/draftsListPage')
  await see(page, VIN)
  await top(page).getByRole('button', { name: '继续编辑' }).first().click()
  await see(page, '买方信息')
  await party(page, 1, '13857100002')
  await party(page, 0, '13857100001')
  await top(page).getByPlaceholder('请输入机动车证书号码').fill('330012345678')
  await top(page).getByPlaceholder('请输入成交价格').fill('95000')
  await tap(page, '提交')
  await see(page, '您确认购买此服务吗')
  await tap(page, '确定')
  await see(page, '提交成功')
  const [invoice, ...others] = await sent('/invoicePreEntry/save')
  expect(others).toEqual([])
  expect(invoice).toMatchObject({ vin: VIN, oldMasterName: '陈立群', newMasterName: '方雅琴', actualPrice: 180 })

  happen('invoiceIssued')
  await open(page, LIST)
  const row = top(page).locator('.invoice-card', { hasText: VIN })
  await row.getByText('已开票').waitFor()
  await row.getByRole('button', { name: '更多' }).click()
  await tap(page, '作废')
  await tap(page, '退还办理业务')
  await page.getByPlaceholder('请输入作废原因').fill('买方信息有误')
  await tap(page, '确定')
  await row.getByText('已作废').waitFor()
  expect(await sent('/invoice/westToVoid')).toMatchObject([{ operationType: '1', toVoidReason: '买方信息有误' }])
})
