import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { happen } from '../sandbox/happenings'
import { cars } from '../sandbox/records/cars'
import { type BankDeal, bankDeals, collections, isBought, type OnlineDeal, onlineDeals } from '../sandbox/records/deals'
import { merchantsOf } from '../sandbox/records/merchants'
import { choose, newPhone, open, see, signIn, tap, top } from './phone'

const { merchantId } = merchantsOf('671')[0]!
const row = (page: Page, name: string) => top(page).getByLabel(new RegExp(`^${name}`))
const fill = async (page: Page, fields: Record<string, string>) => {
  for (const [name, text] of Object.entries(fields)) await row(page, name).last().fill(text)
}
async function enterPassword(page: Page) {
  await see(page, '请输入交易密码')
  for (const digit of '123456') await page.getByRole('button', { name: digit, exact: true }).last().tap()
}
async function pickDay(page: Page, name: string) {
  await row(page, name).last().click()
  await tap(page, '确认选择')
  await page.locator('.van-picker').waitFor({ state: 'hidden' })
}
/** Taps a car of a picker, found by the end of its number. */
async function pickCar(page: Page, vin: string) {
  await tap(page, '车架号')
  await page.getByPlaceholder('请输入车架号后六位').fill(vin.slice(-6))
  await top(page).locator('.filter-bar').getByRole('button', { name: '确定' }).click()
  await top(page).getByRole('radio').filter({ hasText: vin }).click()
  await tap(page, '确定')
}

test('a dealer buys a car, pays it in two parts, sells it, and its buyer pays', async () => {
  const page = await newPhone()
  await signIn(page, 'merchan')
  const car = cars.rows.find((one) => one.merchantId === merchantId && one.state === '1' && !isBought(one))!
  Object.assign(car, { firstTesting: '2', orderSn: 'JC1', frozenStatus: '0' })
  const order = (orderType: string) =>
    bankDeals.rows.find((deal) => deal.carId === car.id && deal.orderType === orderType)

  await page.getByText('经销系统').first().click()
  await tap(page, '新增收购')
  await pickCar(page, car.vin)
  await page.getByRole('button', { name: '银行清分收购' }).click()
  await tap(page, '确定')
  await see(page, '我要收车')
  await pickDay(page, '收购日期')
  await tap(page, '分次付款')
  await fill(page, { 收购价格: '90000', 本次付款金额: '30000', 卖方姓名: '方雅琴', 证件号码: '330102198811052420' })
  await see(page, '已开通电子账户')
  await tap(page, '支付')
  await enterPassword(page)
  await see(page, '付款中')
  await top(page).getByText(order('0')!.orderNum).click()
  await tap(page, '去付款')
  await tap(page, '全款')
  await tap(page, '发起支付')
  await enterPassword(page)
  await see(page, '付齐全款')
  expect(order('0')).toMatchObject({ alreadyPaid: 90_000, buyOrderStatus: '2' })

  await open(page, '/pages/sellSystem/selectCarPage/selectSellCarPage')
  await pickCar(page, car.vin)
  await see(page, '我要卖车')
  await pickDay(page, '销售日期')
  await fill(page, { 成交价: '98000', 定金: '5000', 买方姓名: '方雅琴', 证件号码: '330102198811052420' })
  await row(page, '销售\\*').fill('李娜')
  await fill(page, { 买方地址: '杭州市上城区', 联系电话: '13900001234' })
  await choose(page, '销售类型', '零售')
  await tap(page, '下单')
  await tap(page, '确认')
  await top(page).getByText('待收款').last().waitFor()
  await top(page).getByText(order('1')!.orderNum).click()
  await tap(page, '收款')
  await fill(page, { 收款金额: '98000' })
  await tap(page, '收款')
  await enterPassword(page)
  await see(page, '待入金')
  happen('collectionPaid', collections.rows[0]!.id)
  await tap(page, '返回')
  await see(page, '收齐全款')
  expect(order('1')).toMatchObject({ receivedPayment: 98_000, saleOrderStatus: '2' } satisfies Partial<BankDeal>)
  await page.context().close()
})

test('the market approves an online purchase, which then opens for sale, and a sale that waits', async () => {
  const [dealer, market] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(dealer, 'merchan'), signIn(market, 'inspector')])
  await Promise.all([dealer, market].map((page) => page.waitForURL(/index_v3/)))
  const order = onlineDeals.rows.find(
    (deal) => deal.marketId === '671' && deal.carStatus === '0' && deal.isCarBuyType === '0',
  )!
  const list = '/pages/sellSystem/buyCarPage/buyCarOrdersPage?listType=1'
  const approve = async (route: string, { orderNum }: OnlineDeal, verdict: string) => {
    await open(market, route)
    await top(market).getByText(orderNum).click()
    await tap(market, '审核通过')
    await tap(market, '确定')
    await see(market, verdict)
  }

  await open(dealer, list)
  await top(dealer).getByText(order.orderNum).click()
  await tap(dealer, '编辑')
  await top(dealer).getByText(order.vin).waitFor()
  await tap(dealer, '下一步')
  await top(dealer).getByText('卖方信息').waitFor()
  await tap(dealer, '下一步')
  await top(dealer).getByText('其他凭证').first().waitFor()
  await tap(dealer, '提交')
  await top(dealer).getByText(order.orderNum).waitFor()
  expect(order).toMatchObject({ carStatus: '1', auditStatus: '0' })
  await approve(list, order, '通过收购')

  await open(dealer, list)
  await top(dealer).getByText(order.orderNum).click()
  await tap(dealer, '去销售')
  await see(dealer, '我要卖车')
  await top(dealer).getByText('买方签字').first().waitFor()
  await dealer.context().close()

  const sale = onlineDeals.rows.find((deal) => deal.marketId === '671' && deal.sellAuditStatus === '0')!
  await approve('/pages/sellSystem/sellCarPage/sellCarOrdersPage?listType=1', sale, '通过销售')
  expect(sale.sellCarStatus).toBe('2')
  await market.context().close()
})
