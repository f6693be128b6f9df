import { expect, it } from 'vitest'

import { storage } from '@/phone/storage'

import { btnQx, power, powerFrom, qx, type RoleCode, somePower } from './power'
import { PROMISSTION, type StateRule } from './stateButtons'
import { getStorageByKeySync, setStorageByKeySync } from './storedValues'

it.each<[RoleCode, RoleCode, boolean, boolean]>([
  ['merchan', 'merchan', false, true],
  ['merchan', 'agency', false, true],
  ['merchan', 'merchanstaff', true, true],
  ['groupstaff', 'market', true, true],
  ['market', 'groupstaff', false, false],
])('%s against %s: above %s, at or above %s', (role, other, above, from) => {
  storage.set('qx', role)
  expect([power(other), powerFrom(other)]).toEqual([above, from])
})

it('gives no right to nobody, and whole keys only', () => {
  expect([qx('carAdmin'), power('merchanstaff'), powerFrom('merchanstaff'), somePower([])]).toEqual(
    Array(4).fill(false),
  )
  storage.set('qx', 'marketstaff')
  storage.set('levels', { 'carAdmin:carInfo:deleteCar': true })
  expect([btnQx('carAdmin:carInfo:deleteCar'), btnQx('carAdmin:carInfo'), btnQx('toString')]).toEqual([
    true,
    false,
    false,
  ])
  expect([somePower(['market', 'marketstaff']), somePower('market', 'marketstaff')]).toEqual([true, true])
})

it('offers a state its operations', () => {
  const state = (nowSign: string, nowSignType: string, ...operation: string[]) => ({
    nowSign,
    nowSignType,
    operation,
  })
  const rules: StateRule[] = [
    { role: ['merchan'], stateTypeList: [state('2', '0', 'update'), state('2', '1', 'byWhocar'), state('4', '2')] },
    { role: ['merchan', 'market'], stateTypeList: [state('4', '2', 'update')] },
  ]
  const may = (...asked: [string, string, string?]) => PROMISSTION(rules, 'whoCoutrol:', ...asked)
  storage.set('qx', 'merchan')
  expect(may('2', 'update', '0')).toBe(false)
  storage.set('levels', { 'whoCoutrol:update': true, 'whoCoutrol:byWhocar': true })
  expect([may('2', 'update', '0'), may('2', 'update', '1'), may('2', 'byWhocar'), may('4', 'update')]).toEqual([
    true,
    false,
    true,
    false,
  ])
  storage.set('qx', 'vip')
  expect(may('2', 'update')).toBe(false)
})

it('reads names, not ids, as stored values', () => {
  setStorageByKeySync('marketName', '钱江')
  setStorageByKeySync('merchantName', undefined)
  storage.set('userId', '5f0c')
  expect(['marketName', 'merchantName', 'userId', 'missing'].map((key) => getStorageByKeySync(key))).toEqual([
    '钱江',
    null,
    null,
    null,
  ])
})
