import type { Inspection } from '@/api/testing'
import { btnQx, type RoleCode, ROLES, somePower } from '@/session/power'

import { isUploaded } from './orderCodes'

export type Operation =
  | 'applyTesting'
  | 'auditReject'
  | 'auditReport'
  | 'auditResolve'
  | 'cancel'
  | 'continue'
  | 'lookReport'
  | 'startTesting'
  | 'update'

/** Operations by the state of the order. */
type States = Record<string, string>
interface Group {
  /** Everybody when absent. */
  roles?: readonly RoleCode[]
  normal: States
  /** For reports that were uploaded by hand. */
  uploaded: States
}
interface Table {
  groups: Group[]
  /** The state alone decides; nobody is granted single buttons. */
  byState?: true
  /** For those who audit: a report that waits is theirs whatever the order's own state. */
  waitingReports?: true
}

const ENDED = { 2: 'lookReport', 3: 'lookReport', 4: 'applyTesting', 5: 'applyTesting lookReport' }
const AUDIT = 'auditResolve auditReject auditReport'
const OWN = { ...ENDED, 1: 'cancel', 7: 'cancel', 8: 'applyTesting update' }
const MANAGED = { ...ENDED, 1: 'cancel', 7: `${AUDIT} update` }
const READ = { 7: 'lookReport', 2: 'lookReport', 8: 'lookReport' }
const AUDITED = { ...READ, 7: `${AUDIT} lookReport` }
const admine = ['admine'] as const

/** What each page offers, by role. They differ on purpose: a group decides in the list, not in the detail. */
export const RIGHTS = {
  list: {
    waitingReports: true,
    groups: [
      {
        roles: admine,
        normal: { ...MANAGED, 7: `${AUDIT} update lookReport` },
        uploaded: { ...MANAGED, ...AUDITED },
      },
      {
        roles: [...ROLES.group, ...ROLES.market],
        normal: MANAGED,
        uploaded: { ...MANAGED, ...AUDITED },
      },
      { roles: ROLES.merchant, normal: OWN, uploaded: { ...OWN, ...READ } },
    ],
  },
  detail: {
    groups: [
      { roles: admine, normal: { ...MANAGED, 7: `${AUDIT} update lookReport` }, uploaded: AUDITED },
      { roles: ROLES.market, normal: MANAGED, uploaded: AUDITED },
      { roles: ROLES.merchant, normal: OWN, uploaded: READ },
    ],
  },
  search: {
    groups: [
      {
        roles: [...admine, ...ROLES.market],
        normal: { ...MANAGED, 7: 'auditResolve auditReject update' },
        uploaded: ENDED,
      },
      { roles: ROLES.merchant, normal: OWN, uploaded: { ...ENDED, 1: 'cancel' } },
    ],
  },
  /** The audit of an uploaded report, from its detail. */
  audit: {
    waitingReports: true,
    groups: [
      {
        roles: [...admine, ...ROLES.group, ...ROLES.market, 'inspector'],
        normal: {},
        uploaded: { 7: 'auditReport' },
      },
    ],
  },
  inspector: {
    byState: true,
    groups: [{ normal: { ...ENDED, 0: 'cancel continue', 1: 'startTesting' }, uploaded: ENDED }],
  },
} satisfies Record<string, Table>

/** May the user do this with the order? Orders from elsewhere give their report and nothing else. */
export function mayDo(page: keyof typeof RIGHTS, order: Inspection, operation: Operation) {
  const table: Table = RIGHTS[page]
  const group = table.groups.find(({ roles }) => !roles || somePower(roles))
  if (!group || !(order.testSource === '0' || (order.testSource === '1' && operation === 'lookReport'))) return false
  if (!table.byState && !btnQx(`testingAdmine:${operation}`)) return false
  const uploaded = isUploaded(order)
  if (operation === 'auditReport' && table.waitingReports && uploaded && order.auditStatus === '0')
    return !somePower(ROLES.merchant)
  const states = uploaded ? group.uploaded : group.normal
  return !!states[order.orderResultTesting]?.split(' ').includes(operation)
}
