import { isPhone, verifyPassword } from '@/common/checks'
import { config } from '@/config'

import { newId } from '../make'
import { roleIn } from '../records/customers'
import { markets } from '../records/markets'
import { operators } from '../records/members'
import { agencies, merchants } from '../records/merchants'
import { manages, rolesFor, staffRecord } from '../records/staff'
import { account, type User, users } from '../records/users'
import { type Ask, holds, inScope, page, refuse, serve, told } from '../serve'

/** Of the user's own people, never himself unless told. */
function colleague({ user }: Ask, id: unknown, right: string, self = false) {
  const other = users.find(id)
  if (!other || !manages(user, other)) refuse('员工不存在')
  if (!holds(`staffAdmine:${right}`)(user)) refuse('您没有权限进行此操作')
  if (!self && other === user) refuse('不能操作自己的账号')
  return other as User
}

/** The owner that the role's department asks for, and no other. */
function ownerOf(user: User, deptName: string | null, marketId: string, body: Ask['body']): Partial<User> {
  const none = { merchantId: undefined, merchantName: undefined, agencyId: undefined, agencyName: undefined }
  if (deptName === '车商角色') {
    const merchant = merchants.find(body.merchantId) ?? refuse('请选择车商')
    if (merchant.marketId !== marketId || !inScope(user, merchant)) refuse('该车商不属于所选市场')
    return { ...none, merchantId: merchant.merchantId, merchantName: merchant.merchantName }
  }
  if (deptName === '代办角色') {
    const agency = agencies.find(body.agencyId) ?? refuse('请选择代办公司')
    if (agency.marketId !== marketId || !inScope(user, agency)) refuse('该代办公司不属于所选市场')
    return { ...none, agencyId: agency.agencyId, agencyName: agency.agencyName }
  }
  if (deptName === '检测师角色' && !body.testingCompany) refuse('请选择检测公司')
  return none
}

const PERSONAL = ['gender', 'realName', 'email', 'userAddress', 'frontIdCardUrl', 'backIdCardUrl', 'idCardNumber']

function save(ask: Ask) {
  const { user, body } = ask
  const known = body.userId ? colleague(ask, body.userId, 'modifyStaff', true) : undefined
  if (!known && !holds('staffAdmine:addStaff')(user)) refuse('您没有权限进行此操作')
  const market = markets.find(body.marketId)
  if (!market || !inScope(user, market)) refuse('请选择市场')
  const { marketId, marketName } = market!
  const role =
    rolesFor(user, marketId).find(({ roleId }) => roleId === body.roleId) ??
    // Some have a role that nobody else is given.
    (known && roleIn(marketId, known.roleId) === body.roleId
      ? { ...known, code: known.role, ownId: known.roleId }
      : refuse('请选择用户角色'))
  if (!isPhone(body.mobile)) refuse('请输入正确的手机号')
  const username = known?.username ?? String(body.username ?? '')
  if (!known) {
    const { isVerify, message } = verifyPassword(body.password, body.password)
    if (isVerify) refuse(message)
    if (!username) refuse('请输入用户名')
  }
  if (users.rows.some((other) => other !== known && other.marketId === marketId && other.username === username))
    refuse('用户名已存在')
  const { code, ownId: roleId, roleName, deptName, groupName } = role
  const inspects = deptName === '检测师角色'
  const fields: Partial<User> = {
    ...Object.fromEntries(PERSONAL.map((name) => [name, body[name] ?? null])),
    realName: body.realName ?? '',
    mobile: body.mobile,
    role: code,
    roleId,
    roleName,
    deptName,
    groupName,
    marketId,
    marketName,
    testingCompany: inspects ? body.testingCompany : null,
    ...(inspects && { groupId: known?.groupId ?? '2' }),
    ...ownerOf(user, deptName, marketId, body),
  }
  // Rights come with the role, and go with it.
  if (known && known.roleId !== roleId)
    Object.assign(known, {
      perms: account(username, code, marketId, 0).perms,
      financeCompanyId: null,
      financeCompanyName: null,
    })
  if (known) Object.assign(known, fields)
  else users.add(account(username, code, marketId, 0, { ...fields, userId: newId(), password: body.password }))
  return told('保存成功')
}

serve('/sys/user', {
  'POST getUserByMany': ({ user, body }) => {
    const isSame = (asked: unknown, own: unknown) => !asked || asked === own
    const found = users.rows.filter((other) => {
      const staff = staffRecord(other)
      return (
        manages(user, other) &&
        (['marketId', 'merchantId', 'roleId', 'status'] as const).every((name) => isSame(body[name], staff[name])) &&
        staff.username.includes(body.username ?? '') &&
        staff.mobile.includes(body.mobile ?? '')
      )
    })
    if (!found.length) return null
    const answer = page(found, body)
    return { ...answer, list: answer.list.map(staffRecord) }
  },
  'GET info/:id': ({ user, params }) => {
    const other = users.find(params.id)
    return other && manages(user, other) ? staffRecord(other) : refuse('员工不存在')
  },
  'POST upSysUser': save,
  'POST delete': (ask) => {
    const leaving = (ask.body.userIds as string[]).map((id) => colleague(ask, id, 'deleteStaff'))
    for (const other of leaving) {
      users.remove(other)
      for (const entry of operators.rows.filter(({ userId }) => userId === other.userId)) operators.remove(entry)
    }
    return told('删除成功')
  },
  'POST myEnable': (ask) => {
    const { status, userId } = ask.body
    colleague(ask, userId, status === 1 ? 'enableStaff' : 'disableStaff').status = status === 1 ? '1' : '0'
    return told('操作成功')
  },
  'POST forcePassword': (ask) => {
    colleague(ask, ask.body.userId, 'resetStaffPwd', true).password = config.resetPassword || '123456'
    return told('重置成功')
  },
})
