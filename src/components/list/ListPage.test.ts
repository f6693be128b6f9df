import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

import ListPage from './ListPage.vue'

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
