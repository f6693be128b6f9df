import { expect, test } from 'vitest'

import { candidates, changeBody, pledgedNow } from './pledgeSet'

const car = (id: string, appraisalPrice: number, pledgeState = '1') => ({
  id,
  vin: `V${id}`,
  appraisalPrice,
  pledgeState,
})
const [a, b, released, c] = [car('a', 12.3), car('b', 9), car('r', 50, '0'), car('c', 4.56, '0')]
const ids = (cars: { id: string }[]) => cars.map(({ id }) => id).join()

test('released cars are neither shown nor sent, and an open change leaves the former cars', () => {
  const yesApplyCar = [a, b, released]
  expect(ids(pledgedNow({ applyStatus: '4', yesApplyCar }))).toBe('a,b')
  expect(ids(pledgedNow({ applyStatus: '0', yesApplyCar }))).toBe('a,b')
  expect(ids(pledgedNow({ applyStatus: '0', yesApplyCar, oldApplyCar: [b, released] }))).toBe('b')
  const bare = (id: string) => ({ ...car(id, 1, '0'), vin: null })
  const noApplyCar = [b, c, { ...c, id: 'twin' }, bare('d'), bare('e')]
  expect(ids(candidates({ applyStatus: '4', yesApplyCar, noApplyCar }))).toBe('c,d,e')
})

test('a change names the same cars in two ways', () => {
  const exchange = { held: [a, b], out: [b], come: [c] }
  expect(changeBody(exchange, true)).toEqual({
    applyCarId: 'c',
    applyVin: 'Vc',
    applyOldCarId: 'b',
    applyOldVin: 'Vb',
    applyCarIdArr: 'a,c',
    applyVinArr: 'Va,Vc',
    assessTotalPrice: 16.86,
  })
  expect(changeBody(exchange, false)).toEqual({
    applyCarId: 'a,c',
    applyVin: 'Va,Vc',
    applyOldCarId: 'a,b',
    applyOldVin: 'Va,Vb',
    applyReplaceCarId: 'c',
    applyReplaceVin: 'Vc',
    applyBeReplaceCarId: 'b',
    applyBeReplaceVin: 'Vb',
  })
})
