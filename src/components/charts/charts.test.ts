import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

import { notice } from '@/frame/layers'

import ChartBarLy from './ChartBarLy.vue'
import { trendOption } from './chartOptions'
import ChartRing from './ChartRing.vue'
import ChartView from './ChartView.vue'
import LyPropDatacenter from './LyPropDatacenter.vue'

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

test('a line is parted where a day was not counted, and dashed where it runs on another', () => {
  const data = [2, 3, null, 4, 4]
  const option = trendOption({ categories: [...'12345'], series: [{ data }, { data: [1, 3, 5, 4, 4] }] })
  const paths = mount(ChartView, { props: { option } })
    .findAll('path[fill=none]')
    .map((path) => path.attributes('d')!.replace(/[^ML]/g, ''))
  expect(paths).toEqual(['MLML', '', 'MLLL', 'ML'])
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
