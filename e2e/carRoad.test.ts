import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { choose, newPhone, open, see, sent, signIn, tap, top } from './phone'

const DETAIL = '/pages/carAdmin/carAction/carInfo/carInfo'

async function confirm(page: Page, said: string, yes = '确定') {
  await tap(page, yes)
  await see(page, said)
}
async function reject(page: Page, reason: string, said: string) {
  await tap(page, '驳回')
  await page.getByPlaceholder('请输入驳回原因').fill(reason)
  await confirm(page, said)
}

/** The car in a list of the stock, found by the end of its VIN. */
async function find(page: Page, type: string, vin: string) {
  await open(page, `/pages/carAdmin/carFivePge/guanli/guanli?type=${type}`)
  await tap(page, '车架号')
  await page.getByPlaceholder(/后六位|后6位/).fill(vin.slice(-6))
  await tap(page, '确定')
  await page.waitForTimeout(400)
  return top(page).locator('.stock-car-card')
}

/** On its way back a car needs a free place, and its record is gone over. */
async function goOver(page: Page, said: string) {
  await choose(page, '合同区域', /A1区/)
  await tap(page, '下一步')
  await page.waitForURL(/updataCarTwoPage/)
  await tap(page, '更新')
  await see(page, said)
}

test('a car walks its whole road, taken by its merchant and by the market', async () => {
  const [merchant, market] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(merchant, 'merchan'), signIn(market, 'market')])
  await Promise.all([merchant, market].map((page) => page.waitForURL(/index_v3/)))

  // Turned back once, it asks for its entry again.
  await open(merchant, '/pages/carAdmin/carFivePge/guanli/guanli?type=dairuku')
  await top(merchant).locator('.stock-car-card', { hasText: '驳回入库' }).first().click()
  await see(merchant, 'VIN码')
  const id = /[?&]id=(\w+)/.exec(merchant.url())![1]!
  const vin = (
    await top(merchant)
      .getByText(/^L[A-Z0-9]{16}$/)
      .innerText()
  ).trim()
  const again = (page: Page) => open(page, `${DETAIL}?id=${id}`)
  await tap(merchant, '申请入库')
  await confirm(merchant, '申请入库成功')

  await (await find(market, 'dairuku', vin)).click()
  await reject(market, '行驶证不清晰', '入库审核驳回成功')
  await again(merchant)
  await see(merchant, '行驶证不清晰')
  await tap(merchant, '申请入库')
  await confirm(merchant, '申请入库成功')
  await again(market)
  await tap(market, '同意入库')
  await confirm(market, '入库审核通过成功', '确认')

  // On shelf, at the second attempt.
  await again(merchant)
  await tap(merchant, '申请上架')
  await confirm(merchant, '已提交上架审核')
  await (await find(market, 'daishangjia', vin)).click()
  await reject(market, '价格有误', '上架审核驳回成功')
  await again(merchant)
  await see(merchant, '价格有误')
  await tap(merchant, '申请上架')
  await confirm(merchant, '已提交上架审核')
  await again(market)
  await tap(market, '同意上架')
  await confirm(market, '上架审核通过成功')

  // Nobody takes a frozen car out.
  await tap(market, '冻结')
  await market.getByPlaceholder('请输入冻结原因').fill('手续核查')
  await confirm(market, '冻结车辆成功')
  await again(merchant)
  await see(merchant, '手续核查')
  await tap(merchant, '申请出库')
  await confirm(merchant, '操作失败，请先解冻车辆', '确认')
  await tap(merchant, '取消')
  await tap(market, '解冻')
  await confirm(market, '解冻车辆成功')

  // Sold, and out of the market.
  await tap(merchant, '申请出库')
  await tap(merchant, '车位已满,需录入新车源')
  await tap(merchant, '此车已售')
  await merchant.getByPlaceholder('请输入交易价').fill('8.6')
  await confirm(merchant, '申请出库成功', '确认')
  expect((await sent('/car/toOutApply')).at(-1)).toMatchObject({
    carId: id,
    rejectContent: '此车已售',
    salesMinimunPriceCents: '8.6',
  })
  await (await find(market, 'daichuku', vin)).click()
  await see(market, '此车已售')
  await tap(market, '同意出库')
  await confirm(market, '系统检测到此辆车未出场')
  await confirm(market, '出库审核通过成功')
  await again(merchant)
  await see(merchant, '已出库')

  // Back, thrown away by mistake, and taken out of the bin.
  await tap(merchant, '车辆回库')
  await tap(merchant, '确定')
  await merchant.waitForURL(/updataCarOnePage\?.*huikuType=1/)
  await goOver(merchant, '回库成功')
  await (await find(market, 'dairuku', vin)).click()
  await tap(market, '更多')
  await tap(market, '删除车辆')
  await confirm(market, '删除成功')
  await market.waitForURL(/guanli/)
  await expect.poll(() => top(market).locator('.stock-car-card').count()).toBe(0)

  await open(market, `/pages/carAdmin/carAction/carRecycleBinPage/carInfoPageRecycleBin?id=${id}`)
  await tap(market, '一键恢复车辆')
  await tap(market, '是')
  await market.waitForURL(/updataCarOnePage\?.*recoverType=1/)
  await goOver(market, '一键恢复成功')
  await (await find(merchant, 'dairuku', vin)).click()
  await see(merchant, '入库待审核')
  await Promise.all([merchant, market].map((page) => page.context().close()))
})
