import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { happen } from '../sandbox/happenings'
import { balanceOf } from '../sandbox/records/accounts'
import { dealers } from '../sandbox/records/dealers'
import { merchantsOf } from '../sandbox/records/merchants'
import { newPhone, open, photograph, see, sent, signIn, tap, top } from './phone'

const PASSWORD = '135790'
async function enter(page: Page, digits = PASSWORD) {
  for (const digit of digits) await page.getByRole('button', { name: digit, exact: true }).last().tap()
}
async function fill(page: Page, fields: Record<string, string>) {
  for (const [name, text] of Object.entries(fields))
    await top(page)
      .getByLabel(new RegExp(`^${name}`))
      .last()
      .fill(text)
}

test('a merchant joins the platform, opens his account, and money comes and goes', async () => {
  const page = await newPhone()
  await signIn(page, 'merchanother')
  await page.waitForURL(/index_v3/)
  const { merchantId } = merchantsOf('671')[1]!
  const account = () => dealers.find(merchantId)!
  const PAGE = '/pages/sellSystem/eleAccountMainPage/eleAccountMainPage'

  await open(page, PAGE)
  await tap(page, '申请加入')
  await see(page, '统一收银安全可靠')
  await tap(page, '申请加入')
  await tap(page, '确认')
  await see(page, '请耐心等待审核结果')
  happen('joinApproved', account().id)

  await open(page, PAGE)
  await photograph(page, '上传人像面')
  await expect
    .poll(() =>
      top(page)
        .getByLabel(/^证件号码/)
        .inputValue(),
    )
    .toBe('330102198811052420')
  await photograph(page, '上传国徽面')
  await see(page, '2039-03-18')
  await fill(page, { 开户名称: '方雅琴', 银行账号: '6222021202041701234', 手机号: '13900001234' })
  await tap(page, '提交')
  await see(page, '注册已提交')
  happen('accountApproved', account().id)

  await open(page, PAGE)
  await tap(page, '我要提现')
  await see(page, '请先绑定银行卡')
  await fill(page, { 银行卡号: '6222021202041701234', 户名: '方雅琴', 手机号码: '13900001234' })
  await tap(page, '立即绑定')
  await see(page, '我的资产')
  await tap(page, '交易密码')
  await see(page, '设置交易密码')
  await enter(page)
  await see(page, '请再次输入新交易密码')
  await enter(page)
  await see(page, '交易密码设置成功')
  happen('transferArrives', account().id)

  await open(page, PAGE)
  await tap(page, '显示金额')
  await top(page).getByText('10,000').first().waitFor()
  await tap(page, '我要提现')
  await fill(page, { 提现金额: '1999.9' })
  await tap(page, '确定提现')
  await enter(page, '000000')
  await see(page, '交易密码错误')
  await enter(page)
  await see(page, '提现申请已提交')
  await tap(page, '返回')
  await tap(page, '查询明细')
  await see(page, '-1,999.90')
  await see(page, '余额：¥8,000.10')
  expect(balanceOf(merchantId)).toEqual({ free: 800_010, waiting: 0 })
  expect(JSON.stringify(sent('/wechatUser/upWechatLog'))).not.toContain(PASSWORD)
  await page.context().close()
})
