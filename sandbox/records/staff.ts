import type { Staff } from '@/api/staff'
import { config, type RoleCode } from '@/config'

import { hexId } from '../make'
import { agencySide, inScope, marketSide } from '../rights'
import { roleIn } from './customers'
import { markets } from './markets'
import { isColleague, ROLES, type User } from './users'

const rankOf = (role: RoleCode) => config.powerPriority[role] ?? 0

/** A role that nobody has yet. */
const UNUSED = '市场财务'
const IN_MARKETS: RoleCode[] = [
  ...(['market', 'marketstaff', 'inspector', 'merchan', 'merchanstaff'] as const),
  ...(['agency', 'agencystaff', 'vip', 'vipstaff'] as const),
]

/** What a user may make of somebody in a market: nothing above himself, and merchants and agencies their own kind. */
export function rolesFor(user: User, marketId: string) {
  if (!markets.find(marketId) || !inScope(user, { marketId })) return []
  const role = (code: RoleCode, roleName = ROLES[code][1], ownId = hexId('role', code)) => ({
    code,
    ownId,
    roleName,
    roleId: roleIn(marketId, ownId),
    deptName: ROLES[code][0],
    groupName: code.endsWith('staff') ? '非管理员' : '管理员',
  })
  return [...IN_MARKETS.map((code) => role(code)), role('marketstaff', UNUSED, UNUSED)].filter(
    ({ code, deptName }) => rankOf(code) <= rankOf(user.role) && (marketSide(user) || deptName === user.deptName),
  )
}

/** Whose accounts a user looks after. */
export const manages = (user: User, other: User) =>
  isColleague(user, other) &&
  rankOf(other.role) <= rankOf(user.role) &&
  (marketSide(user) || other.deptName === user.deptName) &&
  (!agencySide(user) || other.agencyId === user.agencyId)

export const staffRecord = (user: User): Staff => ({
  userId: user.userId,
  username: user.username,
  userNameInfo: user.username,
  realName: user.realName,
  mobile: user.mobile,
  headUrl: user.headUrl,
  status: user.status ?? '1',
  marketId: user.marketId ?? null,
  marketName: user.marketName ?? null,
  roleId: roleIn(user.marketId, user.roleId),
  roleName: user.roleName,
  deptName: user.deptName,
  merchantId: user.merchantId ?? null,
  merchantName: user.merchantName ?? null,
  agencyId: user.agencyId ?? null,
  agencyName: user.agencyName ?? null,
  testingCompany: user.testingCompany ?? null,
  gender: user.gender ?? null,
  idCardNumber: user.idCardNumber ?? null,
  email: user.email ?? null,
  userAddress: user.userAddress ?? null,
  frontIdCardUrl: user.frontIdCardUrl ?? null,
  backIdCardUrl: user.backIdCardUrl ?? null,
})
