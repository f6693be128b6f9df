import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

import { notice } from '@/frame/layers'
import { panel } from '@/phone/panel'
import { storage } from '@/phone/storage'
import ReportCard from '@/shared/report/ReportCard.vue'
import { shopLink } from '@/shared/sharing/shopLinks'
import { openApp } from '@/test/app'

import ChartBarLy from './charts/ChartBarLy.vue'
import { trendOption } from './charts/chartOptions'
import ChartRing from './charts/ChartRing.vue'
import ChartView from './charts/ChartView.vue'
import LyPropDatacenter from './charts/LyPropDatacenter.vue'
import ListPage from './list/ListPage.vue'
import NewToast from './named/NewToast.vue'
import RichText from './RichText.vue'

const PAGE = '/pages/common/catalogue/catalogue?part=卡片与图表'

test('a dialog refuses an empty reason, stays busy until its page closes it, and forgets a cancelled text', async () => {
  const dialog = mount(NewToast, { props: { show: true, type: '2', placeholder: '请输入驳回原因' } })
  const [cancel, confirm] = dialog.findAll('footer button')
  await confirm!.trigger('click')
  expect(notice.text).toBe('请输入驳回原因')
  expect(dialog.emitted('confirm')).toBeUndefined()

  await dialog.get('textarea').setValue('照片不清晰')
  await confirm!.trigger('click')
  await confirm!.trigger('click')
  expect(dialog.emitted('confirm')).toEqual([[true]])
  expect(confirm!.attributes('aria-busy')).toBe('true')

  await dialog.setProps({ show: false })
  await dialog.setProps({ show: true })
  expect(dialog.get('textarea').element.value).toBe('照片不清晰')
  await dialog.findAll('footer button')[0]!.trigger('click')
  expect(dialog.emitted('printCallBack')).toEqual([['照片不清晰'], ['']])
  expect(cancel).toBeDefined()
})

test('an amount is held while it is typed', async () => {
  const dialog = mount(NewToast, { props: { show: true, type: '7-1', isCheckNumMax: true } })
  for (const [typed, kept] of [
    ['10000', '9999.99'],
    ['12.345', '12.35'],
    ['-5', '9999.99'],
    ['.', '0.'],
    ['500', '500'],
  ]) {
    await dialog.get('input').setValue(typed)
    expect(dialog.get('input').element.value).toBe(kept)
  }
  await dialog.get('input').setValue('')
  await dialog.findAll('footer button')[1]!.trigger('click')
  expect(dialog.emitted('confirm')).toEqual([[true]])
})

test('only marks of text get through', () => {
  const text = `<b onclick="x()">粗</b><img src=x onerror="x()"><script>x()</script><a href="javascript:x()">链接</a>
    <span style="color: red; background-image: url(x)">红</span>`
  const html = mount(RichText, { props: { text } }).html()
  expect(html).toContain('<b>粗</b>')
  expect(html).toMatch(/链接\s*<span style="color: red;">红/)
  expect(html).not.toMatch(/onclick|onerror|img|script|url/)
})

test('a report card follows its record, and knows web addresses only', async () => {
  const card = mount(ReportCard, { props: { title: '检测报告', address: 'https://report.example.com/1' } })
  const code = await vi.waitFor(() => card.get<HTMLImageElement>('.code img').element.src)
  await card.setProps({ address: 'https://report.example.com/2' })
  await vi.waitFor(() => expect(card.get<HTMLImageElement>('.code img').element.src).not.toBe(code))
  await card.setProps({ address: 'javascript:alert(1)' })
  expect(card.find('.code').exists()).toBe(false)
  await card.get('.detail').trigger('click')
  await vi.waitFor(() =>
    expect(panel.asked.at(-1)).toEqual({ service: 'browser', details: 'https://search.example.com' }),
  )
})

test.each([
  ['market', { carId: 7, userId: 'm' }, '?id=7&userId=m'],
  ['market', { userId: 'm' }, '?marketId=m'],
  ['marketstaff', { userId: 'm' }, '?relationId=m'],
  ['merchan', {}, '?mobile=13800000000'],
  ['merchan', { carId: 7 }, '?id=7&mobile=13800000000'],
])('%s shares %o as %s', (role, link, query) => {
  storage.set('qx', role)
  storage.set('mobile', '13800000000')
  expect(shopLink({ shareUrl: 'pages/carInfo/carInfo', ...link })).toBe(
    `https://shop.example.com/pages/carInfo/carInfo${query}`,
  )
})

test('of a list only the row with the broken record is missing', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const rows = [{ vin: 'A1' }, { vin: null }, { vin: 'C3' }] as { vin: string }[]
  const list = { rows, total: 3, state: 'end', answered: true, text: '', reload: vi.fn(), more: vi.fn() } as const
  const page = mount(ListPage<{ vin: string }>, {
    props: { list },
    slots: { default: ({ row }: { row: { vin: string } }) => row.vin.toLowerCase() },
  })
  expect(page.findAll('li').map((row) => row.text())).toEqual(['a1', 'c3'])
  expect(error).toHaveBeenCalledOnce()
  error.mockRestore()
})

test('bars tell shares, also beside values that are no numbers', () => {
  const rows = (...values: unknown[]) =>
    mount(ChartBarLy, { props: { arrData: values.map((inventoryNumber) => ({ inventoryNumber })) } })
      .findAll('em')
      .map((share) => share.text())
  expect(rows(1, 1, 1)).toEqual(['33.33%', '33.33%', '33.33%'])
  expect(rows('95', 5, '-')).toEqual(['95%', '5%', '0%'])
  expect(rows(0, null)).toEqual(['0%', '0%'])
  expect(mount(ChartBarLy).text()).toBe('暂无数据')
})

test('a chart tells the values of the touched day, each in its own unit', async () => {
  const option = trendOption({
    categories: ['1', '2', '3'],
    series: [
      { name: '检测量', unit: '辆', arrDate: ['2023-05-01', '2023-05-02', '2023-05-03'], data: [12, '-', 8] },
      { name: '<b>订单</b>', format: 'uniOrder', data: [3, 4, 5] },
    ],
  })
  const chart = mount(ChartView, { props: { option } })
  const svg = chart.get('svg')
  svg.element.getBoundingClientRect = () => ({ left: 0, width: 640 }) as DOMRect
  await svg.trigger('pointerdown', { clientX: 640 })
  expect(chart.get('.tip').text()).toMatch(/2023-05-03\s*检测量\s*8辆\s*<b>订单<\/b>\s*5单/)
  await svg.trigger('pointerdown', { clientX: 340 })
  expect(chart.get('.tip').text()).toMatch(/2023-05-02\s*检测量\s*-/)
})

test('a ring draws its entries in the colours of the page, and says when there are none', async () => {
  const data = [
    { name: '大众', value: 3 },
    { name: '别克', value: 1 },
  ]
  const ring = mount(ChartRing, {
    props: { chartData: { series: [{ data }] }, eopts: { color: ['#D1DBFF', '#315CF5'] } },
  })
  await vi.waitFor(() => expect(ring.html()).toContain('#D1DBFF'), 10_000)
  expect(ring.text()).toContain('75%')
  await ring.setProps({ eopts: { color: [] } })
  expect(ring.html()).toContain('#D1DBFF')
  await ring.setProps({ chartData: { series: [{ data: [] }] } })
  expect(ring.text()).toBe('暂无数据')
})

test('a period of history needs both days; live figures forget them', async () => {
  const popup = mount(LyPropDatacenter, { props: { isShow: true } })
  const tap = (text: string) =>
    popup
      .findAll('button')
      .find((button) => button.text() === text)!
      .trigger('click')
  await tap('历史数据')
  await tap('确定')
  expect(notice.text).toBe('请选择开始时间')
  await tap('开始时间')
  await tap('确认选择')
  await tap('确定')
  expect(notice.text).toBe('请选择结束时间')
  await tap('结束时间')
  await tap('确认选择')
  await tap('确定')
  const history = popup.emitted('timeCallback')![0]![0]
  expect(history.startTime).toMatch(/^\d{4}-\d\d-01 00:00:00$/)
  expect(history.rightLabel).toMatch(/^\d{4}\/\d\d\/01-\d{4}\/\d\d\/\d\d$/)
  await tap('实时数据')
  await tap('确定')
  expect(popup.emitted('timeCallback')![1]).toMatchObject([{ type: 0, startTime: null, endTime: null }])
  await tap('历史数据')
  expect(popup.text()).toContain('开始时间')

  const pick = async (which: string, day: string) => {
    await tap(which)
    popup.findComponent({ name: 'van-date-picker' }).vm.$emit('update:modelValue', day.split('-'))
    await tap('确认选择')
  }
  await pick('开始时间', '2024-03-31')
  await pick('结束时间', '2024-03-01')
  await tap('确定')
  const turned = { startTime: '2024-03-01 00:00:00', endTime: '2024-03-31 23:59:59' }
  expect(popup.emitted('timeCallback')![2]).toMatchObject([{ ...turned, rightLabel: '2024/03/01-2024/03/31' }])
})

test('the suggested price belongs to the car that is asked about', async () => {
  const app = await openApp('market', PAGE)
  await app.tap('参考价')
  await app.wait('二手车参考价')
  expect(app.calls('/jzg/jzgValuationCard')[0]?.body).toMatchObject({ mile: 4.2, regDate: '2021-06', modelId: 1 })
})

test('a mini program goes to a chat only, and the sheet closes whatever the messenger says', async () => {
  panel.next = { share: false }
  const app = await openApp('market', PAGE)
  await app.tap('分享小程序')
  expect(app.text()).not.toContain('朋友圈')
  await app.tap('微信')
  await app.wait(() => !app.page.querySelector('.share')?.closest('.van-popup:not([style*="none"])'))
  expect(panel.asked.at(-1)).toMatchObject({ service: 'share card', details: { id: 'gh_share' } })
})
