import { expect, test } from 'vitest'

import { happen } from '../sandbox/happenings'
import { loans } from '../sandbox/records/loans'
import { newPhone, open, see, signIn, tap, tapOutside, top } from './phone'

test('a merchant borrows on a car, exchanges it, and repays a part', async () => {
  const page = await newPhone()
  await signIn(page, 'merchan')
  await page.waitForURL(/index_v3/)

  await open(page, '/pages/libFinancialManager/monyApplyPage')
  await top(page).getByText('请选择质押车辆的车架号').click()
  await page.getByRole('checkbox').first().click()
  await see(page, '精真估 二手车估价')
  await tap(page, '确定')
  await see(page, '最高可用金额')
  await page.getByPlaceholder('请输入申请金额').fill('2')
  await tap(page, '提交申请')
  await see(page, '申请成功')

  const loan = loans.rows[0]!
  const [pledged] = loan.cars
  for (let step = 0; step < 4; step++) happen('loanPassed', loan.id)
  const detail = `/pages/libFinancialManager/info?pageType=1&id=${loan.id}&merchantId=${loan.merchantId}`
  await open(page, detail)
  await tap(page, '提款申请')
  await tapOutside(page, '确认')
  await page.frameLocator('iframe').getByText('已确认').waitFor()
  happen('loanPassed', loan.id)
  await tap(page, '返回')
  await see(page, '放款成功')

  await tap(page, '质押变更')
  const marks = top(page).getByRole('checkbox')
  await marks.first().click()
  await marks.nth(1).click()
  await tap(page, '提交变更')
  await see(page, '没有质押金额, 请进行评估')
  await top(page).getByRole('button', { name: '车辆估价' }).first().click()
  await top(page)
    .locator('li')
    .nth(1)
    .getByText(/^[1-9][\d.]*万元$/)
    .waitFor()
  await tap(page, '提交变更')
  await tap(page, '确定')
  await see(page, '质押变更申请成功')
  happen('pledgeChangePassed', loan.id)
  expect(loan.cars.map(({ id }) => id)).not.toContain(pledged!.id)

  await tap(page, '申请还款')
  await top(page).getByText('请选择还款类型').click()
  await tap(page, '部分还款')
  await tap(page, '确定')
  await page.getByPlaceholder('请输入还款金额').fill('5000')
  await tap(page, '确认试算')
  await see(page, '￥20000.00元')
  await tap(page, '确认提交')
  await tapOutside(page, '确认付款')
  await page.frameLocator('iframe').getByText('付款成功').waitFor()
  expect(loan.left).toBe(15_000)
})
