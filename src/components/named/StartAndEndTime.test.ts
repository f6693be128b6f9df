import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

import { retYMDTime } from '@/common/dates'

import StartAndEndTime from './StartAndEndTime.vue'

test('a span is handed over when it is confirmed, and not before', async () => {
  vi.useFakeTimers()
  const sheet = mount(StartAndEndTime, { props: { visible: true, endTime: '2020-02-29' } })
  const told = () => [sheet.emitted('update:startTime'), sheet.emitted('update:endTime')]
  const tap = (text: string) =>
    sheet
      .findAll('button')
      .find((button) => button.text() === text)!
      .trigger('click')
  await tap('2020-02-29')
  expect(sheet.text()).toContain('请选择结束时间')
  await tap('取消')
  vi.advanceTimersByTime(250)
  expect([...told(), sheet.emitted('update:visible')]).toEqual([undefined, undefined, [[false]]])
  await sheet.setProps({ visible: false })
  await sheet.setProps({ visible: true })
  await tap('确定')
  expect(told()).toEqual([[[retYMDTime()]], [['2020-02-29']]])
  vi.useRealTimers()
})
