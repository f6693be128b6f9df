import { verifyPassword } from '@/common/checks'

import { spacesIn } from '../figures/common'
import { hexId } from '../make'
import { cars } from '../records/cars'
import { roleIn } from '../records/customers'
import { pointsOf } from '../records/gifts'
import { markets } from '../records/markets'
import { spendsBalances } from '../records/members'
import { agencies, conditionOf, type Merchant, merchants } from '../records/merchants'
import { bandOf, presentSpan, ranked, type RatingCycle } from '../records/ratingMarks'
import { packedAssessments } from '../records/ratingScheme'
import { cardOf } from '../records/shops'
import { toolShops } from '../records/toolShops'
import { isColleague, type User, users } from '../records/users'
import { type Ask, type Handler, inScope, refuse, serve, told } from '../serve'

export const own = <T>(record: T | undefined): T => record ?? refuse('您没有所属机构')

/** Where a merchant stands in the present month, quarter or year. */
export function standing({ marketId, merchantId }: Merchant, cycle: RatingCycle) {
  const place = ranked(marketId, ...presentSpan(cycle)).find((entry) => entry.merchantId === merchantId)
  return {
    rank: place?.rank ?? null,
    points: place?.plusMinusPoints ?? null,
    grade: place ? (bandOf(marketId, cycle, place.plusMinusPoints)?.gradeName ?? null) : null,
  }
}

/** His assessments, with his points in each. */
export const assessmentsFor = (merchant: Merchant) =>
  packedAssessments(merchant, (cycle) => standing(merchant, String(Number(cycle) - 1) as RatingCycle).points)

function merchantOf({ merchantId }: User) {
  const merchant = own(merchants.find(merchantId))
  const [month, quarter] = (['0', '1'] as const).map((cycle) => standing(merchant, cycle))
  return {
    ...merchant,
    merchantRegister: merchant.merchantAddress,
    corporationName: merchant.respoName,
    corporationPhone: merchant.respoPhone,
    licenseCode: `91330108MA${hexId(merchant.merchantId).slice(0, 8).toUpperCase()}`,
    availablePoints: pointsOf(merchant.merchantId),
    isNotVip: '0',
    monthGrade: month!.grade,
    quarterGrade: quarter!.grade,
    monthRankNumber: month!.rank,
    rankNumber: quarter!.rank,
    integral: '{}',
    configList: [assessmentsFor(merchant)],
  }
}

export const marketOf = ({ marketId }: User) => ({
  ...own(markets.find(marketId)),
  respoName: '周建明',
  respoPhone: '13800010004',
  carNumber: spacesIn(marketId!),
})

function merchantMany(id: unknown, { user }: Ask) {
  const merchant = merchants.find(id)
  if (!merchant || !inScope(user, merchant)) refuse('车商不存在')
  const own = cars.rows.filter(({ relationId, state }) => relationId === id && state !== '2')
  return {
    ...merchant,
    isMortgageMerchant: '0',
    isMerchantAutohome: conditionOf('portal', id) === 'no account' ? '0' : '1',
    isWholesaleSaleMerchant: '1',
    wholesaleDealerMerchant: conditionOf('wholesale', id) ? '过期' : '有效',
    onSaleNum: own.filter(({ state }) => state === '1').length,
    numCar: own.length,
    isNotVip: conditionOf('member', id) ? '0' : '1',
    isAuthMerchant: conditionOf('trading', id) ? '0' : '1',
  }
}

/** The people of a merchant or agency, for those who may know them. */
const staffOf =
  (house: 'merchantId' | 'agencyId'): Handler =>
  ({ user, params }) =>
    users.rows
      .filter((other) => other[house] === params.id && inScope(user, other))
      .filter(() => house === 'agencyId' || spendsBalances(user))
      .map(({ userId, username, realName, mobile }) => ({
        userId,
        userName: username,
        userAliasName: realName,
        userMobile: mobile,
      }))

serve('/sys/user', {
  'GET info': ({ user }) => ({
    ...user,
    password: undefined,
    perms: undefined,
    role: undefined,
    marketPhone: markets.find(user.marketId)?.marketPhone ?? null,
    sensitiveInformation: '',
    fengcheShopCode: toolShops.find(user.merchantId)?.fengcheShopCode ?? null,
    fengcheMarketing: toolShops.find(user.merchantId)?.fengcheMarketing ?? null,
    fengcheCarAuto: toolShops.find(user.merchantId)?.fengcheCarAuto ?? '0',
  }),
  'GET myMerchant': ({ user }) => merchantOf(user),
  'GET myAgency': ({ user }) => ({
    ...own(agencies.find(user.agencyId)),
    agencyPhone: '0571-88016811',
    agencyAddress: `${markets.find(user.marketId)?.city}过户大厅3号窗口`,
    agencyLinkMan: '张伟民',
    agencyLinkPhone: '13800010009',
  }),
  'GET myMarket': ({ user }) => marketOf(user),
  'GET myClique': ({ user }) => ({
    cliqueName: own(user.cliqueName),
    cliqueLinkMan: '沈国梁',
    cliqueLinkPhone: '13800010002',
    cliqueAddress: '浙江省杭州市滨江区江南大道588号',
  }),
  'GET myMerchantMany/:id': (ask) => merchantMany(ask.params.id, ask),
  // Whoever the body names: the session decides, and nothing but the picture changes.
  'POST modify': ({ user, body }) => {
    if (!body.headUrl) refuse('请上传头像')
    user.headUrl = String(body.headUrl)
    return told('修改成功')
  },
  // The business card is the user's own, whomever the body names.
  'POST modifyUp': ({ user, body }) => {
    if (!body.realName) refuse('请输入姓名')
    const { headUrl, realName, signName, mobile, wechatNumber, signContent } = body
    Object.assign(cardOf(user), { headUrl, realName, signName, mobile, wechatNumber, signContent })
    return told('修改成功')
  },
  'POST password': ({ user, body }) => {
    if (body.oldPassword !== user.password) refuse('原始密码错误')
    const { isVerify, message } = verifyPassword(body.password, body.password)
    if (isVerify) refuse(message)
    user.password = body.password
    return told('修改成功')
  },
  // Merchants share roles: nobody learns who works for another one.
  'GET getUserByRoleId/:id': ({ user, params: { id } }) =>
    users.rows
      .filter((other) => [other.roleId, roleIn(other.marketId, other.roleId)].includes(id!) && isColleague(user, other))
      .map(({ userId, realName, mobile }) => ({ userId, userName: realName, userMobile: mobile })),
  'GET getUserByMerchantId/:id': staffOf('merchantId'),
  'GET getUserByAgencyId/:id': staffOf('agencyId'),
})
