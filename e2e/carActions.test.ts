import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { freeCar, newPhone, open, see, sent, signIn, tap, tapText, top } from './phone'

const DETAIL = '/pages/carAdmin/carAction/carInfo/carInfo'

/** One of the things that the car's detail offers. */
async function act(page: Page, id: string, name: string) {
  await open(page, `${DETAIL}?id=${id}`)
  await tap(page, '更多')
  await tap(page, name)
}
/** What the next camera sees. */
async function photograph(page: Page, control: string, file: string) {
  await page.evaluate((name) => {
    const { phone } = window as unknown as { phone: { panel: { next: { pictures?: File[] } } } }
    phone.panel.next.pictures = [new File(['x'], name, { type: 'image/svg+xml' })]
  }, file)
  await page.getByText(control, { exact: true }).last().click()
  await page.getByRole('button', { name: '拍摄' }).click()
}

test('a car gets its card and an inspection, goes to another merchant and gets a new plate; its log tells all', async () => {
  const [own, other] = [await newPhone(), await newPhone()]
  await Promise.all([signIn(own, 'merchan'), signIn(other, 'merchanother')])
  await Promise.all([own, other].map((page) => page.waitForURL(/index_v3/)))

  const { id, vin } = freeCar('merchan')
  await act(own, id, '车辆绑定')
  await own.getByRole('button', { name: '读取' }).click()
  await see(own, '读取成功')
  const card = await own.getByRole('textbox', { name: 'RFID' }).inputValue()
  await tap(own, '立即绑定')
  await see(own, '绑定成功')
  expect((await sent('/car/getCardById')).at(-1)).toMatchObject({ id, rFid: card, bindCarType: '1' })

  await act(own, id, '车辆检测')
  await own.getByRole('button', { name: '去下单' }).first().click()
  await tap(own, '确定')
  await see(own, '下单成功')

  // Sent by one merchant, taken by the other.
  await open(own, '/pages/carAdmin/moveLibPage/moveLibList')
  await tap(own, '新增移库申请')
  await tapText(own, '请选择移库车辆')
  await tap(own, '车架号')
  await own.getByPlaceholder('请输入车架号后六位').fill(vin.slice(-6))
  await top(own).locator('.filter-bar').getByRole('button', { name: '确定' }).click()
  await top(own).getByText(vin).click()
  await tap(own, '确定')
  await see(own, '重选车辆')
  await tapText(own, '请选择商户')
  await top(own).getByText('鸿运汽车', { exact: true }).click()
  await see(own, 'A4区')
  await photograph(own, '正面免冠照片', 'face.svg')
  await own.getByRole('button', { name: '删除照片' }).waitFor()
  await tap(own, '提交移库申请')
  await see(own, '移库成功')

  await open(other, '/pages/carAdmin/moveLibPage/moveLibList')
  await top(other).locator('.moving-car', { hasText: vin }).getByRole('button', { name: '审核' }).click()
  await tap(other, '审核通过')
  await tap(other, '审核通过')
  await see(other, '已审核')

  await act(other, id, '自助换牌')
  await photograph(other, '上传行驶证', `${vin} 新能源.svg`)
  await other.getByRole('button', { name: '查看行驶证' }).waitFor()
  await tap(other, '更新车牌')
  await see(other, '车牌更换成功')

  await act(other, id, '车辆日志')
  for (const entry of ['录车', '车辆绑定', `RFID：${card}`, '检测下单', '申请移库', '车辆移库', '自助换牌'])
    await see(other, entry)
  await tap(other, '查看移库')
  await see(other, '宏达名车')
  await Promise.all([own, other].map((page) => page.context().close()))
})
