import { config, type RoleCode } from '@/config'

import { hexId } from '../make'
import { inScope, merchantSide } from '../rights'
import { table } from '../tables'
import { markets, serviceOf } from './markets'
import { agencies, conditionOf, type Merchant, merchantsOf } from './merchants'
import { carRights, financeRights, rightsOf } from './permissions'
import { bindingsOf } from './portal'
import { assessmentsIn } from './ratingScheme'

/** What the server gives of a signed-in user. */
export interface UserRecord {
  userId: string
  username: string
  mobile: string
  realName: string
  roleId: string
  roleName: string
  /** Null, not missing, for an administrator. */
  deptName: string | null
  groupName: string
  cliqueId?: string
  cliqueName?: string
  marketId?: string
  marketName?: string
  groupId?: string
  merchantId?: string
  merchantName?: string
  agencyId?: string
  agencyName?: string
  isWholesaleSaleMerchant: string
  wholesaleDealerMerchant: string
  isWholesaleSaleMerchantUser: string
  wholesaleDealerUser: string
  /** "0" takes part. */
  isMarketMember: string
  isMerchantMember: string
  isAgencyMember: string
  isMarketAutohome: string
  isMerchantAutohome: string
  dealerId: string | null
  financeCompanyId: string | null
  financeCompanyName: string | null
}

export interface User extends UserRecord {
  role: RoleCode
  password: string
  /** Keys of menus and buttons. */
  perms: string[]
  headUrl: string
  /** "0": may not sign in. */
  status?: string
  /** Of an inspector. */
  testingCompany?: string | null
  /** "1" male, "2" female. */
  gender?: string | null
  email?: string | null
  idCardNumber?: string | null
  userAddress?: string | null
  frontIdCardUrl?: string | null
  backIdCardUrl?: string | null
}

export const PASSWORD = 'Market123'

export const ROLES: Record<RoleCode, [deptName: string | null, roleName: string, realName: string]> = {
  admine: [null, '平台管理员', '林清和'],
  group: ['集团角色', '集团负责人', '沈国梁'],
  groupstaff: ['集团角色', '集团运营', '顾晓雯'],
  market: ['车市角色', '市场负责人', '周建明'],
  marketstaff: ['车市角色', '市场客服', '何婷婷'],
  inspector: ['检测师角色', '检测师', '郑浩'],
  merchan: ['车商角色', '车商负责人', '王建国'],
  merchanstaff: ['车商角色', '销售顾问', '李娜'],
  agency: ['代办角色', '代办负责人', '张伟民'],
  agencystaff: ['代办角色', '代办员工', '刘洋'],
  vip: ['大客户角色', '大客户负责人', '黄志远'],
  vipstaff: ['大客户角色', '大客户员工', '许静'],
}
const isOneOf = (role: RoleCode, ...roles: RoleCode[]) => roles.includes(role)

/** An account as its role has it, in the given market. */
export function account(
  username: string,
  role: RoleCode,
  marketId: string,
  index: number,
  own: Partial<User> = {},
): User {
  const [deptName, roleName, realName] = ROLES[role]
  const market = markets.find(marketId)
  const service = serviceOf(marketId)
  const merchant = isOneOf(role, 'merchan', 'merchanstaff') ? merchantsOf(marketId)[0] : undefined
  const agency = isOneOf(role, 'agency', 'agencystaff')
    ? agencies.rows.find((agency) => agency.marketId === marketId)
    : undefined
  return {
    userId: hexId('user', username, marketId),
    username,
    mobile: `138000${String(10001 + index)}`,
    realName,
    roleId: hexId('role', role),
    roleName,
    deptName,
    groupName: role.endsWith('staff') ? '非管理员' : '管理员',
    ...(isOneOf(role, 'group', 'groupstaff') && { cliqueId: market?.cliqueId, cliqueName: market?.cliqueName }),
    ...(!isOneOf(role, 'admine', 'group', 'groupstaff') && { marketId, marketName: market?.marketName }),
    ...(role === 'inspector' && { groupId: '1', testingCompany: '1' }),
    ...(merchant && { merchantId: merchant.merchantId, merchantName: merchant.merchantName }),
    ...(agency && { agencyId: agency.agencyId, agencyName: agency.agencyName }),
    isWholesaleSaleMerchant: '1',
    wholesaleDealerMerchant: '有效',
    isWholesaleSaleMerchantUser: '1',
    wholesaleDealerUser: '有效',
    // Who takes part in what his market has switched on.
    isMarketMember: service.isMarketMember ?? '1',
    isMerchantMember: service.isMerchantMember ?? '1',
    isAgencyMember: service.isAgencyMember ?? '1',
    isMarketAutohome: service.isMarketAutohome ?? '0',
    isMerchantAutohome: '1',
    dealerId: bindingsOf(merchant?.merchantId)[0]?.dealerId ?? null,
    financeCompanyId: null,
    financeCompanyName: null,
    role,
    password: PASSWORD,
    // Where merchants are not rated there is no ranking.
    perms: rightsOf(role).filter((key) => key !== 'merchantAssessmentRanking' || assessmentsIn(marketId).length),
    headUrl: `/host/people/${encodeURIComponent(realName)}.svg`,
    ...own,
  }
}

/** Who lends to a market's dealers. He has an account of the market, but looks after his own cars alone. */
const lender = (place: number, financeCompanyName: string, realName: string): Partial<User> => ({
  realName,
  roleId: hexId('role', 'finance company'),
  roleName: '金融公司',
  financeCompanyId: hexId('finance company', place),
  financeCompanyName,
  perms: financeRights,
})

/** The other merchants of a market, with what their conditions say. */
const ownerOf = ({ merchantId, merchantName, respoName }: Merchant): Partial<User> => ({
  merchantId,
  merchantName,
  realName: respoName,
  ...(conditionOf('wholesale', merchantId) && { wholesaleDealerMerchant: '过期', wholesaleDealerUser: '过期' }),
  ...(conditionOf('member', merchantId) === 'none' && { isMerchantMember: '1' }),
  ...(conditionOf('portal', merchantId) === 'no account' && { isMerchantAutohome: '0' }),
  dealerId: bindingsOf(merchantId)[0]?.dealerId ?? null,
  ...(conditionOf('gifts', merchantId) === 'no cancel' && {
    perms: rightsOf('merchan').filter((key) => key !== 'integralOrder:inteCancel'),
  }),
})

const FEW = ['carAdmin', 'marketVehicleSource', 'queryInsurance', 'carAdmin:carInfo:editCar']

export const users = table<User>('userId', () => {
  const roles = Object.keys(ROLES) as RoleCode[]
  const one = (username: string, role: RoleCode, marketId: string, index: number, own?: Partial<User>) =>
    account(username, role, marketId, roles.length + index, own)
  return [
    ...roles.map((role, index) => account(role, role, '671', index)),
    // Few rights: above all none to add a car.
    one('merchanfew', 'merchanstaff', '671', 0, { perms: FEW, realName: '孙磊' }),
    // One person in two markets.
    one('double', 'merchan', '671', 1, { realName: '赵敏' }),
    one('double', 'merchan', 'caf', 1, { realName: '赵敏' }),
    // One person with three accounts, two of them in one market.
    one('fang', 'market', '671', 11, { realName: '方志强' }),
    one('fangshop', 'merchan', '671', 11, { realName: '方志强' }),
    one('fangcaf', 'merchan', 'caf', 11, { realName: '方志强' }),
    one('marketcaf', 'market', 'caf', 2, { realName: '钱海波' }),
    one('merchancaf', 'merchan', 'caf', 3, { realName: '马国强' }),
    one('marketfb9', 'market', 'fb9', 4, { realName: '陆佳' }),
    one('merchanfb9', 'merchan', 'fb9', 5, { realName: '冯斌' }),
    one('marketd25', 'market', 'd25', 7, { realName: '章国庆' }),
    one('merchand25', 'merchan', 'd25', 8, { realName: '俞伟' }),
    one('marketdlh', 'market', 'dlh', 9, { realName: '于海涛' }),
    one('merchandlh', 'merchan', 'dlh', 10, { realName: '曲波' }),
    one('marketf2f', 'market', 'f2f', 30, { realName: '鲍建军' }),
    one('merchanf2f', 'merchan', 'f2f', 31, { realName: '汪磊' }),
    one('agencyf2f', 'agency', 'f2f', 32, { realName: '陶敏' }),
    one('market9b8', 'market', '9b8', 33, { realName: '蒲志刚' }),
    one('merchanfeb', 'merchan', 'feb', 60, { realName: '郝志刚' }),
    one('merchan9b8', 'merchan', '9b8', 34, { realName: '邓佳' }),
    one('agency9b8', 'agency', '9b8', 35, { realName: '罗燕' }),
    one('market09b', 'market', '09b', 37, { realName: '田野' }),
    one('merchan09b', 'merchan', '09b', 38, { realName: '白雪峰' }),
    one('agencyfb9', 'agency', 'fb9', 36, { realName: '顾伟' }),
    one('merchanother', 'merchan', '671', 12, ownerOf(merchantsOf('671')[1]!)),
    one('finance', 'market', '671', 6, lender(1, '安信汽车金融', '朱文静')),
    // Keeps the books of the market: passes no inspection, and knows only the customers who sell.
    one('marketfew', 'market', '671', 24, {
      realName: '吴静怡',
      perms: rightsOf('market').filter(
        (key) =>
          !['testingAdmine:auditResolve', 'whoCoutrol:cancel'].includes(key) && !/^customerAdmine:(buy|rent)/.test(key),
      ),
    }),
    // What each may let in for a while: one kind, the other, only financed cars. The first has no say in financing.
    ...['societyCarTab', 'commodityCarTab', 'finTmpOutCarTab'].map((tab, index) =>
      one(`gates${index + 1}`, 'marketstaff', '671', 40 + index, {
        realName: ['范立', '邱芳', '石磊'][index],
        perms: rightsOf('market').filter(
          (key) =>
            (!/^temporaryCar:\w+Tab$/.test(key) || key === `temporaryCar:${tab}`) &&
            (index > 0 || !/^(pledgeOrder|financialControl):/.test(key)),
        ),
      }),
    ),
    one('financestaff', 'marketstaff', '671', 43, lender(2, '车融通', '袁静')),
    // Takes orders and gives them back; the first one assigns them.
    one('inspector2', 'inspector', '671', 25, { realName: '潘晓军', groupId: '2' }),
    one('inspector3', 'inspector', '671', 72, { realName: '丁志刚', groupId: '2', testingCompany: '3' }),
    one('inspector4', 'inspector', '671', 73, { realName: '', groupId: '2' }),
    one('li_wei', 'marketstaff', '671', 70, { realName: '' }),
    one('leftus', 'marketstaff', '671', 71, { realName: '段红', status: '0' }),
    one('inspectorfb9', 'inspector', 'fb9', 26, { realName: '丁志刚' }),
    // Looks after the cars of all markets, on a detail page of its own.
    one('slim', 'market', '671', 13, {
      realName: '宋凯',
      roleId: config.slimAdministrator.roleId,
      roleName: '车源运营',
      perms: carRights,
    }),
    ...merchantsOf('671')
      .slice(2)
      .map((merchant, index) => one(`merchan${index + 3}`, 'merchan', '671', 14 + index, ownerOf(merchant))),
  ]
})

/** The accounts behind a user name or mobile number; a person has one in each market. */
export const accountsOf = (name: unknown) =>
  users.rows.filter(({ username, mobile }) => name && (username === name || mobile === name))

const OF_STAFF = 'status gender email idCardNumber userAddress frontIdCardUrl backIdCardUrl testingCompany'
const UNSENT = ['role', 'password', 'perms', 'headUrl', ...OF_STAFF.split(' ')]
export const recordOf = (user: User) =>
  Object.fromEntries(Object.entries(user).filter(([field]) => !UNSENT.includes(field))) as unknown as UserRecord

const TOKEN = 'sandbox.'
/** Made of the user alone, so that sessions outlive a restart of the server. A new password ends the old ones. */
export const tokenOf = ({ userId, password }: User) =>
  TOKEN + userId + (password === PASSWORD ? '' : `.${hexId(password).slice(0, 8)}`)
export function userOfToken(token: string) {
  const user = users.find(token.replace(TOKEN, '').split('.')[0])
  return user && user.status !== '0' && tokenOf(user) === token ? user : undefined
}

/** Whom a user may give work to: merchants share roles, and learn nothing of each other's people. */
export const isColleague = (user: User, other: User) =>
  inScope(user, other) && (!merchantSide(user) || other.merchantId === user.merchantId)
