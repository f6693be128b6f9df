import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** An account of those who work for a market, a merchant, an agency or an inspection company. */
export interface Staff {
  userId: string
  username: string
  /** The same name, as a detail carries it. */
  userNameInfo?: Text
  realName: Text
  mobile: string
  headUrl: Text
  /** "0" may not sign in. */
  status: string
  marketId: Text
  marketName: Text
  roleId: Text
  roleName: Text
  deptName: Text
  merchantId: Text
  merchantName: Text
  agencyId?: Text
  agencyName?: Text
  testingCompany?: Text
  /** "1" male, "2" female. */
  gender?: Text
  idCardNumber?: Text
  email?: Text
  userAddress?: Text
  frontIdCardUrl?: Text
  backIdCardUrl?: Text
}
export interface StaffQuery {
  marketId?: Text
  merchantId?: Text
  marketName?: Text
  roleId?: Text
  username?: Text
  status?: Text
  mobile?: Text
}
export const sysUserList = post<StaffQuery & PageAsk, Paged<Staff> | null>('/sys/user/getUserByMany')
/** Any account; without its id the server would give the user's own. */
export const getUserInfo = get<Staff, [userId: string]>('/sys/user/info')

const SAVED = [
  'userId',
  'agencyId',
  'email',
  'gender',
  'realName',
  'username',
  'password',
  'roleId',
  'roleName',
  'mobile',
  'marketId',
  'merchantId',
  'testingCompany',
  'userAddress',
  'frontIdCardUrl',
  'backIdCardUrl',
  'idCardNumber',
] as const
const save = post<object, null>('/sys/user/upSysUser')
/** A new account, or a changed one when it has an id; its password stays when none is given. */
export const sysUserSave = (staff: object) =>
  save(Object.fromEntries(SAVED.filter((name) => name in staff).map((name) => [name, staff[name as never]])))
const removeAll = post<{ userIds: string[] }, null>('/sys/user/delete')
export const deleteUsers = (userIds: string[]) => removeAll({ userIds })
export const myEnable = post<{ status: 0 | 1; userId: string }, null>('/sys/user/myEnable')
/** Gives the account the server's own password. */
export const resetPwd = post<{ userId: string }, null>('/sys/user/forcePassword')
