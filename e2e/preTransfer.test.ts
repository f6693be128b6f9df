import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { happen } from '../sandbox/happenings'
import { newPhone, open, photograph, see, sent, signIn, tap, tapOutside, top } from './phone'

const LIST = '/pages/preTransfer/preTransferList/preTransferList'
const card = (page: Page, vin: string) => top(page).locator('article', { hasText: vin })

/** From the list to a saved order: the seller and his car are photographed, little is typed. */
async function enterOrder(page: Page, vin: string, quotaCode?: string) {
  await page.waitForURL(/index_v3/)
  await open(page, LIST)
  await tap(page, '新增')
  if (quotaCode) await top(page).getByPlaceholder('请输入指标编码').fill(quotaCode)
  await photograph(page, '上传人像面')
  await photograph(page, '上传国徽面')
  await photograph(page, '上传行驶证正本', `${vin}.jpg`)
  await see(page, vin)
  await photograph(page, '上传行驶证副本')
  await photograph(page, '上传登记证书照片')
  await top(page).getByPlaceholder('请输入电话').fill('13857100001')
  await top(page).getByPlaceholder('请输入机动车证书号码').fill('330012345678')
  await tap(page, '提交')
}

test('a seller pays for the service once, shows his face, and the window scans his code', async () => {
  const vin = 'LSVAM4187C2177771'
  const page = await newPhone()
  await signIn(page, 'merchan')
  await enterOrder(page, vin)

  await page.getByRole('checkbox').check()
  await see(page, '19.9')
  await tap(page, '支付并刷脸认证')
  await page.getByRole('radio', { name: '支付宝支付' }).click()
  await tap(page, '立即支付')
  await tapOutside(page, '确认付款')
  await page.frameLocator('iframe').getByText('付款成功').waitFor()
  await tap(page, '下一步')
  await see(page, '认证成功')
  expect(await sent('/invoicePreEntry/upPrepareOrder')).toMatchObject([{ payType: 'A01', amountPayable: 1990 }])

  const order = card(page, vin)
  await order.getByText('已认证').waitFor()
  await order.getByRole('button', { name: '二维码' }).click()
  await see(page, '卖方验证：')
  await see(page, '陈立群')
  happen('preTransferInvoiced')
  await open(page, LIST)
  await order.getByText('已开票').waitFor()
  expect(await order.getByRole('button', { name: '二维码' }).count()).toBe(0)
  await page.context().close()
})

test('a market rejects an order, passes it once it is corrected, and the merchant gets his code', async () => {
  const vin = 'LSVAM4187C2177772'
  const merchant = await newPhone()
  await signIn(merchant, 'merchanfb9')
  await enterOrder(merchant, vin, 'ZB2026001')
  const order = card(merchant, vin)
  await order.getByText('待审核').waitFor()

  const market = await newPhone()
  await signIn(market, 'marketfb9')
  await market.waitForURL(/index_v3/)
  await open(market, LIST)
  const judged = card(market, vin)
  await judged.getByRole('button', { name: '审核驳回' }).click()
  await market.getByPlaceholder('请输入驳回原因').fill('登记证书照片不清晰')
  await tap(market, '确定')
  await judged.getByText('审核驳回').waitFor()

  await open(merchant, LIST)
  await order.click()
  await see(merchant, '驳回原因：登记证书照片不清晰')
  await tap(merchant, '编辑')
  await photograph(merchant, '上传登记证书照片')
  await tap(merchant, '提交')
  await see(merchant, '修改成功')
  expect(await sent('/invoicePreEntry/upPrepareInfoById')).toMatchObject([{ indicatorsIndexCode: 'ZB2026001' }])

  await open(market, LIST)
  await judged.getByRole('button', { name: '审核通过' }).click()
  await tap(market, '确定')
  await judged.getByText('已认证').waitFor()

  await open(merchant, LIST)
  await order.getByRole('button', { name: '二维码' }).click()
  await see(merchant, '卖方验证：')
  await Promise.all([merchant, market].map((page) => page.context().close()))
})
