import { expect, it } from 'vitest'

import { getSigners } from './signers'

it('lists the signers of the chosen contracts once, in their order', () => {
  const templates = [
    { id: 'a', signatoryList: ['2', '1'] },
    { id: 'b', signatoryList: ['3', '1'] },
    { id: 'c', signatoryList: ['4'] },
  ]
  expect(getSigners(templates, ['a', 'b'])).toEqual(['1', '2', '3'])
  expect(getSigners(templates)).toEqual([])
})
