import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'

import { chooseRows } from '@/composables/asks'

import FormRows from './FormRows.vue'

vi.mock('@/composables/asks', () => ({ chooseRows: vi.fn() }))

it('several choices keep what is no longer on offer, with its name', async () => {
  const car = reactive({ points: '9,1', codes: '9,1', names: '香氛,天窗' })
  const options = [
    ['1', '天窗'],
    ['2', '导航'],
  ] as const
  const wrapper = mount(FormRows<typeof car>, {
    props: {
      record: car,
      rows: [
        { kind: 'choice', label: '亮点', key: 'points', many: true, options },
        { kind: 'list', label: '配置', key: 'codes', nameKey: 'names', many: true, options },
      ],
    },
  })
  await wrapper.findAll('button')[1]!.trigger('click')
  expect(car.points).toBe('1,2,9')
  expect(wrapper.get('.pick').text()).toBe('天窗、香氛')
  vi.mocked(chooseRows).mockImplementation(async (_, rows) => [rows[1]!])
  await wrapper.get('.pick').trigger('click')
  expect([car.codes, car.names]).toEqual(['2,9', '导航,香氛'])
})

it('a slider writes only the end that a finger has moved', async () => {
  const price = reactive<{ low: string; high: string | null }>({ low: '12.5', high: null })
  const row = { kind: 'range', label: '价格', keys: ['low', 'high'], slider: [0, 100] } as const
  const wrapper = mount(FormRows<typeof price>, { props: { record: price, rows: [row] } })
  const slider = wrapper.findComponent({ name: 'van-slider' })
  expect(price).toEqual({ low: '12.5', high: null })
  slider.vm.$emit('update:modelValue', [20, 100])
  expect(price).toEqual({ low: '20', high: null })
  // Past the other end it stops there.
  slider.vm.$emit('update:modelValue', [100, 120])
  expect(price).toEqual({ low: '100', high: null })
})
