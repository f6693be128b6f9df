import { expect, it } from 'vitest'

import { globals } from './globals'

it('gives templates every helper by name', () => {
  expect(Object.values(globals)).not.toContain(undefined)
  expect(globals.$uploadUserHead).toBe('/lanyu/sys/user/uploadHead')
})
