import { expect, test } from 'vitest'

import { goBack, goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { loans, openChange } from '#sandbox/records/loans'

test('another car takes the place of a pledged one, once, and only while its user is there', async () => {
  const app = await openApp('merchan')
  const loan = loans.rows.find(({ applyMoney, bankCode }) => bankCode === '200' && applyMoney === 63)!
  const { id, marketId, merchantId, bankCode, orderSn, fundingChannels } = loan
  const change = { id, marketId, merchantId, bankCode, orderSn, fundingChannels }
  async function mark() {
    await goWindow('/pages/libFinancialManager/pledgeChangePage', change)
    await app.wait('请选择原质押车辆')
    const boxes = [...app.page.querySelectorAll<HTMLElement>('[role=checkbox]')]
    boxes[loan.cars.length - 1]!.click()
    boxes[loan.cars.length]!.click()
    await app.quiet()
  }
  await mark()
  await app.tap('提交变更')
  await app.wait('没有质押金额, 请进行评估')
  await app.tap('车辆估价')

  app.next({ path: '/pledge/getSurplusMoneyById', delay: 400 })
  const sent = app.tap('提交变更')
  await expect.poll(() => app.calls('/pledge/getSurplusMoneyById')).toHaveLength(1)
  await goBack()
  await sent
  expect(app.text()).not.toContain('确认质押变更吗')

  await mark()
  app.next({ path: '/pledge/myPledgeSub', lost: true })
  await app.tap('提交变更')
  await app.tap('确定')
  await app.wait('操作成功')
  expect(app.route).not.toContain('pledgeChangePage')
  expect(openChange(loan)!.after).toHaveLength(loan.cars.length)
})
