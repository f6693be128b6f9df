import { sysRoleGetAppMerchantStaff } from '@/api/sysRole'
import { getUserByRoleId, type RoleUser } from '@/api/sysUser'
import { chooseRow } from '@/composables/asks'
import { toast, useStillOpen } from '@/frame'
import { resultOf } from '@/server/request'
import { me } from '@/session/me'
import { merchantSide, power } from '@/session/power'

import type { Draft, Row } from './rows'

// Who looks after a customer: an account, found by its role in the customer's market.

/** Merchants choose among the accounts of their own role. */
export const ownerStart = () => ({
  roleId: merchantSide() ? (me.roleId ?? '') : '',
  roleName: '',
  userId: '',
  accountName: '',
})

type IsStillOpen = ReturnType<typeof useStillOpen>
async function chooseRole({ marketId }: Draft, isStillOpen: IsStillOpen) {
  if (!marketId) return toast('请先选择市场')
  const roles = resultOf(await sysRoleGetAppMerchantStaff(marketId))
  const role =
    roles &&
    isStillOpen() &&
    (await chooseRow(
      '请选择角色',
      roles.map((role) => ({ ...role, lable: role.roleName })),
    ))
  // An account belongs to its role.
  return role ? { roleId: role.roleId, roleName: role.roleName, userId: '', accountName: '' } : undefined
}
async function chooseAccount({ roleId }: Draft, label: (user: RoleUser) => string, isStillOpen: IsStillOpen) {
  if (!roleId) return toast('请先选择角色')
  const reply = await getUserByRoleId(roleId)
  if (reply?.code !== 200) return void resultOf(reply)
  if (!isStillOpen()) return
  const user = await chooseRow(
    '请选择账号',
    (reply.result ?? []).map((user) => ({ ...user, lable: label(user) })),
  )
  return user && { userId: user.userId, accountName: user.userName || user.userMobile || '' }
}

const withMobile = ({ userName, userMobile }: RoleUser) => [userName, userMobile].filter(Boolean).join(' ')
/** Nothing for those who hand no customers over. */
export function ownerRows(owner: Draft, label = withMobile): Row[] {
  const isStillOpen = useStillOpen()
  if (power('inspector'))
    return [
      {
        kind: 'owner',
        label: '负责人',
        keys: ['roleName', 'accountName'],
        pick: (half) => (half === 'role' ? chooseRole(owner, isStillOpen) : chooseAccount(owner, label, isStillOpen)),
      },
    ]
  if (!merchantSide()) return []
  const pick = () => chooseAccount(owner, label, isStillOpen)
  return [{ kind: 'pick', label: '负责人', hint: '请选择账号', key: 'accountName', pick }]
}
