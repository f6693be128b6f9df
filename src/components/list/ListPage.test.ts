import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'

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

test('a further page draws its own rows only', async () => {
  const drawn = vi.fn(({ id }: { id: string }) => id)
  const rowsOf = (from: number, count: number) => Array.from({ length: count }, (_, at) => ({ id: `${from + at}` }))
  const list = reactive({ rows: rowsOf(0, 20), total: 30, state: 'more', answered: true, text: '', more: vi.fn() })
  const page = mount({
    components: { ListPage },
    setup: () => ({ list, drawn }),
    template: '<ListPage v-slot="{ row }" :list="list">{{ drawn(row) }}</ListPage>',
  })
  drawn.mockClear()
  list.rows = [...list.rows, ...rowsOf(20, 10)]
  await nextTick()
  expect(page.findAll('li')).toHaveLength(30)
  expect(drawn).toHaveBeenCalledTimes(10)
})
