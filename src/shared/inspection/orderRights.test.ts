import { beforeEach, expect, it } from 'vitest'

import type { Inspection } from '@/api/testing'
import { storage } from '@/phone/storage'

import { mayDo, type Operation, type RIGHTS } from './orderRights'

const ALL: Operation[] = [
  'applyTesting',
  'auditReject',
  'auditReport',
  'auditResolve',
  'cancel',
  'continue',
  'lookReport',
  'startTesting',
  'update',
]
beforeEach(() => storage.set('levels', Object.fromEntries(ALL.map((key) => [`testingAdmine:${key}`, true]))))

const offered = (page: keyof typeof RIGHTS, state: string, more: Partial<Inspection> = {}) => {
  const order = { orderResultTesting: state.slice(0, 1), testSource: '0', ...more } as Inspection
  if (state.endsWith('u')) Object.assign(order, { isUploadTestReport: '1', ...more })
  return ALL.filter((operation) => mayDo(page, order, operation)).join(' ')
}

/** "7u": a report that was uploaded by hand. */
it.each([
  ['list', 'group', '7', 'auditReject auditReport auditResolve update'],
  ['list', 'admine', '7', 'auditReject auditReport auditResolve lookReport update'],
  ['list', 'market', '7u', 'auditReject auditReport auditResolve lookReport'],
  ['list', 'merchan', '7u', 'lookReport'],
  ['list', 'merchan', '8', 'applyTesting update'],
  ['list', 'merchan', '1', 'cancel'],
  ['list', 'market', '0', ''],
  ['list', 'market', '9', ''],
  ['list', 'inspector', '2', ''],
  ['detail', 'group', '7', ''],
  ['detail', 'market', '3u', ''],
  ['detail', 'market', '5', 'applyTesting lookReport'],
  ['search', 'market', '7', 'auditReject auditResolve update'],
  ['search', 'market', '7u', ''],
  ['audit', 'inspector', '7u', 'auditReport'],
  ['inspector', 'inspector', '0', 'cancel continue'],
  ['inspector', 'inspector', '1', 'startTesting'],
] as const)('%s: %s with an order in state %s', (page, role, state, operations) => {
  storage.set('qx', role)
  expect(offered(page, state)).toBe(operations)
})

it('a missing right, an order from elsewhere and a report that waits', () => {
  storage.set('qx', 'market')
  expect(offered('list', '7', { testSource: '1' })).toBe('')
  expect(offered('list', '2', { testSource: '1' })).toBe('lookReport')
  expect(offered('list', '2u', { auditStatus: '0' })).toBe('auditReport lookReport')
  storage.set('levels', {})
  expect(offered('list', '7')).toBe('')
})
