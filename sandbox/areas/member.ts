import { IN_STOCK } from '../figures/common'
import { newId } from '../make'
import { type Car, cars } from '../records/cars'
import { businessFee, quoteOf, vehicleFee } from '../records/fees'
import { serviceOf } from '../records/markets'
import { memberFlags, memberOf, movements, operators, signOf, spendsBalances } from '../records/members'
import { merchants } from '../records/merchants'
import { inspectionGoods } from '../records/orders'
import { type User, users } from '../records/users'
import {
  agencySide,
  type Handler,
  inScope,
  inspectors,
  marketSide,
  merchantSide,
  narrowed,
  page,
  paged,
  refuse,
  serve,
  told,
  type Who,
} from '../serve'

/** Merchants and agencies see their own money, the market that of its members. */
const isOwnMember: Who = (user, { memberId, marketId }) =>
  merchantSide(user) || agencySide(user)
    ? memberId === (user.merchantId ?? user.agencyId)
    : (marketSide(user) || inspectors(user)) && inScope(user, { marketId })
/** The owner alone decides who pays. */
const ownMember = ({ role, merchantId, agencyId }: User) =>
  ['merchan', 'agency'].includes(role) ? (merchantId ?? agencyId)! : refuse('仅负责人可设置支付权限')

serve('/member', {
  'POST memberMoneyByMemberId': ({ user, body }) => {
    const { memberId, marketId, moneyChargeSurplus, moneyGiveSurplus } = memberOf(
      body.memberId || user.merchantId || user.agencyId,
    )
    const merchant = merchants.find(memberId)
    const isOwn = merchant ? spendsBalances(user) : true
    if (!isOwn || !inScope(user, merchant ?? { marketId, agencyId: memberId })) refuse('会员不存在')
    return { moneyChargeSurplus, moneyGiveSurplus }
  },
  'POST consumeByMany': paged(movements, {
    same: ['marketId', 'memberId', 'consumptionType'],
    span: { createTime: ['startTime', 'endTime'] },
    seen: isOwnMember,
    order: () => (a, b) => b.createTime.localeCompare(a.createTime),
  }),
  'POST payIncomeByMemberId': (ask) => {
    const rows = narrowed(
      movements,
      { same: ['memberId'], span: { createTime: ['startTime', 'endTime'] }, seen: isOwnMember },
      ask,
    )
    const total = (sign: number) =>
      rows
        .filter((row) => signOf(row) === sign)
        .reduce((fen, { moneyCharge, moneyGive }) => fen + Math.round((moneyCharge + moneyGive) * 100), 0) / 100
    return rows.length
      ? [
          { moneyName: '收入', moneyAmount: total(1) },
          { moneyName: '支出', moneyAmount: total(-1) },
        ]
      : []
  },
  // The member is the owner's own, whatever the body names.
  'POST operatorConfig': ({ user, body }) => {
    const memberId = ownMember(user)
    const rows = operators.rows.filter((one) => one.memberId === memberId && one.paymentType === body.paymentType)
    return page(
      rows.map(({ id, userId }) => {
        const { realName, mobile } = users.find(userId)!
        return { id, userAliasName: realName, userMobile: mobile }
      }),
      body,
    )
  },
  'POST upPaymentConfig': ({ user, body }) => {
    const memberId = ownMember(user)
    const { paymentType } = body
    const chosen = String(body.userId).split(',')
    const isStaff = (userId: string) => {
      const staff = users.find(userId)
      return (staff?.merchantId ?? staff?.agencyId) === memberId
    }
    if (!chosen.every(isStaff)) refuse('操作人不属于该商户')
    for (const userId of chosen)
      if (!operators.rows.some((one) => one.userId === userId && one.paymentType === paymentType))
        operators.add({ id: newId(), memberId, userId, paymentType })
    return told('新增成功')
  },
  'GET paymentConfig/:id': ({ user, params }) => {
    const entry = operators.find(params.id)
    if (!entry || entry.memberId !== ownMember(user)) refuse('操作人不存在')
    operators.remove(entry!)
    return told('删除成功')
  },
  'POST shopByMany': ({ body }) => {
    const companies = String(serviceOf(body.marketId).testingCompany ?? '').split(',')
    const isAsked = (company: string) => !body.testingCompany || company === body.testingCompany
    return page(
      inspectionGoods.filter(({ testingCompany: own }) => companies.includes(own) && isAsked(own)),
      body,
    )
  },
})

const ORDERS: Record<string, (a: Car, b: Car) => number> = {
  1: (a, b) => b.createdAt.localeCompare(a.createdAt),
  2: (a, b) => a.createdAt.localeCompare(b.createdAt),
  3: (a, b) => b.onlinePriceCents - a.onlinePriceCents,
  4: (a, b) => a.onlinePriceCents - b.onlinePriceCents,
  5: (a, b) => b.licensedAt.localeCompare(a.licensedAt),
  6: (a, b) => a.mileage - b.mileage,
}
serve('/car', {
  'POST selectCarByMany': paged(cars, {
    same: ['marketId', 'relationId', 'brandName', 'seriesName'],
    ending: ['vin', 'rFid'],
    also: ({ state }) => IN_STOCK.includes(state),
    order: ({ body }) => ORDERS[body.orderNum],
    show(car) {
      const merchant = merchants.find(car.relationId)
      return { ...car, respoPhone: merchant?.respoPhone, merchantAddress: merchant?.merchantAddress }
    },
  }),
})

serve('/pays', {
  'POST costTypesMethod': ({ body }) => quoteOf(body.merchantId, body.businessType),
  // The fee by vehicle, and the one by business.
  'POST method': ({ body }) => vehicleFee(body.displacement),
  'POST westMethod': ({ body }) => businessFee(body.businessType),
})

const flags: Handler = ({ params }) => memberFlags(params.id)
serve('/sys/user', { 'GET getMemberUserByAgencyId/:id': flags, 'GET getMemberUserByMerchantId/:id': flags })
