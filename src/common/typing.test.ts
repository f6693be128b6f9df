import { expect, it } from 'vitest'

import { holdNumber, type NumberRule, typeBack, typeKey, type Typing } from './typing'

/** "cell 3" types over the fourth cell, "caret 1" behind the second character. */
const start = (text: string, place: string, limit: number): Typing => {
  const [mode, at = -1] = place.split(' ')
  return { text, mode: mode as Typing['mode'], at: Number(at), limit }
}

it.each([
  // Text, place of the next key, limit, keys ("<" deletes), text and place afterwards.
  ['', 'cell 0', 7, '鲁A8K29X', '鲁A8K29X', 6],
  ['鲁A8K29X', 'cell 3', 7, 'Z', '鲁A8Z29X', 3],
  ['鲁A8K2', 'cell 1', 7, 'B', '鲁B8K2', 2],
  ['鲁A8K2', 'cell 3', 7, '<', '鲁A8K2', 3],
  ['鲁A8K2', 'cell 5', 7, '<', '鲁A8K', 4],
  ['鲁A8K29X', 'cell 7', 8, '6', '鲁A8K29X6', 7],
  ['LSVC', 'caret 1', 17, 'X', 'LSXVC', 2],
  ['LSVC', 'caret 1', 17, 'X<', 'LSVC', 1],
  ['LSVC', 'caret -1', 17, '<A', 'ALSVC', 0],
  ['LSVCC6A40MN012345', 'caret 3', 17, '9', 'LSVCC6A40MN012345', 3],
  ['A1B2C3D', 'end', 8, '45', 'A1B2C3D4', -1],
  ['A', 'end', 8, '<<', '', -1],
])('%s at %s of %i, keys %s: %s', (text, place, limit, keys, typed, at) => {
  let typing = start(text, place, limit)
  for (const key of keys) typing = { ...typing, ...(key === '<' ? typeBack(typing) : typeKey(typing, key)) }
  expect([typing.text, typing.at]).toEqual([typed, at])
})

it.each<[typed: string, held: string, former?: string, rule?: NumberRule]>([
  ['500', '500'],
  ['12.', '12.'],
  ['.', '0.'],
  ['', '', '5'],
  ['1,234.5', '1234.5'],
  ['12.345', '12.35'],
  ['9999.999', '9999.99'],
  ['10000', '9999.99'],
  ['3..', '3.', '3.'],
  ['8..6', '8.', '8.'],
  ['-5', '5', '5'],
  ['abc', ''],
  // Whole numbers, and digits that begin with 0.
  ['3.', '3', '3', { places: 0 }],
  ['007', '007', '00', { places: 0 }],
  ['101', '100', '10', { highest: 100 }],
  ['0.12345', '0.12345', '', {}],
])('holds %s at %s', (typed, held, former = '', rule = { places: 2, highest: 9999.99 }) =>
  expect(holdNumber(typed, former, rule)).toBe(held),
)
