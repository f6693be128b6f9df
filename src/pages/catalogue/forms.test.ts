import { expect, it } from 'vitest'

import { panel } from '@/phone/panel'
import { openApp } from '@/test/app'

let app: Awaited<ReturnType<typeof openApp>>
async function open() {
  app = await openApp('market', '/pages/common/catalogue/catalogue', { part: '表单' })
  await app.wait('营业执照')
}
const row = (label: string) => [...app.page.querySelectorAll('label')].find((one) => one.textContent === label)!
const valueOf = (label: string) => row(label).querySelector('input')!.value

it('keeps the picture of a licence and fills in what it says', async () => {
  await open()
  panel.next.pictures = [new File(['x'], 'licence.jpg')]
  await app.tap('上传营业执照')
  await app.tap('从相册选择')
  await app.wait(() => !app.text().includes('上传营业执照'))
  expect(app.calls().map(({ path }) => path)).toEqual(['/aliOcrApi/readLicenseV2', '/car/uploadCar'])
  expect(valueOf('企业名称')).toContain('公司')
})

it('stores a video, plays it and takes it out again', async () => {
  await open()
  panel.next.video = new File(['x'], 'car.mp4')
  await app.tap('上传车辆视频')
  await app.tap('从相册选择')
  await app.tap('播放车辆视频')
  await app.tap('关闭')
  await app.tap('删除视频')
  await app.wait('上传车辆视频')
})

it('shows the row that a check refuses, until it is changed', async () => {
  await open()
  const marked = () => [...app.page.querySelectorAll('[data-refused]')].map((one) => one.textContent)
  await app.tap('提交')
  await app.tap('提交')
  expect([app.text().includes('请输入金额'), marked()]).toEqual([true, ['零售价*万元']])
  const price = row('零售价*万元').querySelector('input')!
  price.value = '9.8'
  price.dispatchEvent(new Event('input'))
  await app.quiet()
  expect(marked()).toEqual([])
})
