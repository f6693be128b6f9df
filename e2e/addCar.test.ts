import { expect, test } from 'vitest'

import { choose, newPhone, photograph, sent, signIn, tap } from './phone'

test('a merchant photographs a car at the raised button, and finds it in his list and in the market’s', async () => {
  const [merchant, market] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(merchant, 'merchan'), signIn(market, 'market')])
  await Promise.all([merchant, market].map((page) => page.waitForURL(/index_v3/)))

  await tap(merchant, '新增车辆')
  await photograph(merchant, '拍行驶证')
  await merchant.getByText(/^L[A-Z0-9]{16}$/).waitFor()
  const vin = (await merchant.getByRole('textbox', { name: 'VIN码' }).innerText()).replace(/\s/g, '')
  await expect.poll(async () => (await sent('/carType/selectTypeDataByType')).length).toBe(1)
  await tap(merchant, '下一步')
  await merchant.getByText('请选择合同区域').waitFor()
  await choose(merchant, '合同区域', /A1区/)
  await choose(merchant, '外观颜色', '白色')
  await merchant.getByLabel(/行驶里程/).fill('3.2')
  await merchant.getByLabel(/零售价/).fill('12.6')
  await merchant.getByRole('group', { name: '是否批售' }).getByRole('button', { name: '否' }).click()
  for (const tile of ['上传左前45°照片', '上传车辆铭牌照片', '上传拍照取证']) await photograph(merchant, tile)
  // The last picture may still be on its way.
  await tap(merchant, '下一步')
  await merchant.getByText('承诺：真实车源及车架号仅用于审核不展示或其他用途').waitFor()
  await merchant.getByPlaceholder('请输入车况描述，200字以内。').fill('一手车')
  await tap(merchant, '提交')
  await merchant.getByText('发车成功').last().waitFor()

  const [car] = await sent('/car/upCarForApp')
  expect(car).toMatchObject({ vin, id: null, onlinePriceCents: 12.6, mileage: 3.2, sellingPoint: '一手车' })
  expect(car).toMatchObject({ areaName: 'A1区', isWholesaleSale: null, operationUrl: car!.identityInUrl })

  await tap(merchant, '车辆管理')
  await merchant.waitForURL(/guanli/)
  await merchant.locator('.stock-car-card').first().click()
  await merchant.getByText(vin).last().waitFor()
  await market.goto('about:blank')
  await market.goto(`${new URL(merchant.url()).origin}/#/pages/carAdmin/carFivePge/guanli/guanli?type=dairuku`)
  await market.locator('.page:not(.covered) .stock-car-card').first().click()
  await market.getByText(vin).last().waitFor()
  await Promise.all([merchant, market].map((page) => page.context().close()))
})
