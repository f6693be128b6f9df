import { expect, it } from 'vitest'
import { reactive } from 'vue'

import { laterInto } from './lateAnswers'

it('leaves what was typed while the answer was on its way', () => {
  const car = reactive({ vin: 'LSV', plate: '', tags: ['a'] })
  const write = laterInto(car)
  car.plate = '鲁A8K29X'
  write({ vin: 'LSVCC6A40MN012345', plate: '鲁B00000', tags: [] })
  expect(car).toEqual({ vin: 'LSVCC6A40MN012345', plate: '鲁A8K29X', tags: [] })
})
