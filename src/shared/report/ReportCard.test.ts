import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

import { panel } from '@/phone/panel'

import ReportCard from './ReportCard.vue'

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
