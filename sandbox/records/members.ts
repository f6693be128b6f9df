import { refuse } from '../ask'
import { daysAgo, hexId, newId, now } from '../make'
import { table } from '../tables'
import { invoices } from './invoices'
import { marketNameOf, serviceOf } from './markets'
import { agencies, conditionOf, merchants } from './merchants'
import { inspectionOrders } from './orders'
import { type User, users } from './users'

/** A merchant or agency with money on account at its market; all amounts in yuan. */
export interface Member {
  memberId: string
  marketId: string
  /** "0" takes part, where the market has members at all. */
  isMember: string
  /** What he has paid in, and what was given to him. */
  moneyChargeSurplus: number
  moneyGiveSurplus: number
}

/** Inspections, invoices and the member pages draw on the same money. */
export const members = table<Member>('memberId', () => {
  const member = (memberId: string, marketId: string, condition?: string): Member => ({
    memberId,
    marketId,
    isMember: condition === 'none' ? '1' : '0',
    // Sums that binary numbers miss.
    ...(condition
      ? { moneyChargeSurplus: 0, moneyGiveSurplus: 0 }
      : { moneyChargeSurplus: 3260.1, moneyGiveSurplus: 500.2 }),
  })
  return [
    ...merchants.rows.map(({ merchantId, marketId }) =>
      member(merchantId, marketId, conditionOf('member', merchantId)),
    ),
    ...agencies.rows.map(({ agencyId, marketId }) => member(agencyId, marketId)),
  ]
})

export const memberOf = (id: unknown) => members.find(id) ?? refuse('会员不存在')

/** Both "0": a member. The market's switch for agencies is one of its own, and is told under the merchants' name. */
export function memberFlags(id: unknown) {
  const member = members.find(id)
  if (!member) return []
  const { isMarketMember, isMerchantMember, isAgencyMember } = serviceOf(member.marketId)
  const open = agencies.find(id) ? isAgencyMember : isMerchantMember
  const isNotVip = conditionOf('invoiceFee', member.memberId) === 'not vip' ? '1' : '0'
  return [{ isMarketMember, isMerchantMember: member.isMember === '0' ? open : '1', isNotVip, merchantType: '0' }]
}

/** Does his balance pay what he orders? */
export function isMember(id: unknown) {
  const [flags] = memberFlags(id)
  return flags?.isMarketMember === '0' && flags.isMerchantMember === '0'
}

/** Agencies and major customers have nothing to do with the money of merchants. */
export const spendsBalances = ({ role }: User) => !['agency', 'agencystaff', 'vip', 'vipstaff'].includes(role)

/** A movement on a member's account, in yuan. */
export interface Movement {
  id: string
  memberId: string
  marketId: string
  marketName: string
  companyName: string
  createTime: string
  /** "0" paid in, "1" spent, "2" taken by the market, "3" given back; others are shares of a profit. */
  consumptionType: string | null
  /** "2" a share of after-sale services, "4" the entry of a car. */
  sourceType: string
  moneyCharge: number
  moneyGive: number
  bonusPoints: number | null
  remarksInfo: string | null
  /** What was bought, and whose inspection it is. */
  goodsName: string | null
  testingCompany: string | null
  /** Plate or tag, a code, series, style and picture in one text. */
  licensePlate: string | null
  vin: string | null
}
/** The inspection and the car that money is moved for. */
export type About = Partial<Pick<Movement, 'testingCompany' | 'licensePlate' | 'vin' | 'sourceType'>>
type Moved = Partial<Movement> & Pick<Movement, 'consumptionType'>

const nameOf = (id: string) => merchants.find(id)?.merchantName ?? agencies.find(id)?.agencyName ?? ''
const movementOf = ({ memberId, marketId }: Member, moved: Moved): Movement => ({
  id: newId(),
  memberId,
  marketId,
  marketName: marketNameOf(marketId),
  companyName: nameOf(memberId),
  createTime: now(),
  sourceType: '1',
  moneyCharge: 0,
  moneyGive: 0,
  bonusPoints: null,
  remarksInfo: null,
  goodsName: null,
  testingCompany: null,
  licensePlate: null,
  vin: null,
  ...moved,
})

const round = (amount: number) => Math.round(amount * 100) / 100
/** Money that comes in counts up. */
export const signOf = ({ consumptionType }: Pick<Movement, 'consumptionType'>) =>
  consumptionType === '1' || consumptionType === '2' ? -1 : 1

const PICTURE = '/host/cars/other-1.jpg'
/** The last weeks of every member, newest first. */
const PAST: Moved[] = [
  {
    consumptionType: '1',
    moneyCharge: 80,
    goodsName: '一次检',
    testingCompany: '1',
    licensePlate: `浙A88K66,1,凯美瑞,2021款 豪华版,${PICTURE}`,
  },
  {
    consumptionType: '1',
    moneyGive: 120.1,
    goodsName: '标准检',
    testingCompany: '6',
    licensePlate: 'E28011606,1,宝马3系',
  },
  { consumptionType: '1', moneyCharge: 30, goodsName: '基础检', sourceType: '4', vin: 'LSVAM4187C2100188' },
  { consumptionType: '3', moneyCharge: 80, goodsName: '一次检', testingCompany: '1', remarksInfo: '车辆未到场' },
  { consumptionType: '0', moneyCharge: 1000, moneyGive: 100, bonusPoints: 50, remarksInfo: '窗口充值' },
  { consumptionType: '2', moneyCharge: 50.2, remarksInfo: '占道停车' },
  { consumptionType: null, sourceType: '2', moneyCharge: 26 },
  { consumptionType: '1', moneyCharge: 180, goodsName: '开票服务费', licensePlate: '浙A12345' },
  { consumptionType: '1', moneyCharge: 100, moneyGive: 20, goodsName: '事故排查检', testingCompany: '3' },
  { consumptionType: '3', moneyCharge: 40 },
  { consumptionType: '1', moneyCharge: 160, goodsName: '精细检测', testingCompany: '4' },
  { consumptionType: '0', moneyCharge: 500 },
]
const sum = (rows: Moved[], field: 'moneyCharge' | 'moneyGive') =>
  rows.reduce((total, row) => total + signOf(row) * (row[field] ?? 0), 0)

/** What a member holds is what his movements add up to. */
export const movements = table<Movement>('id', () =>
  members.rows
    .filter(({ moneyChargeSurplus }) => moneyChargeSurplus)
    .flatMap((member) => {
      const first: Moved = {
        consumptionType: '0',
        moneyCharge: round(member.moneyChargeSurplus - sum(PAST, 'moneyCharge')),
        moneyGive: round(member.moneyGiveSurplus - sum(PAST, 'moneyGive')),
        remarksInfo: '开户充值',
      }
      return [...PAST, first].map((moved, index) => ({
        ...movementOf(member, moved),
        id: hexId('movement', member.memberId, index),
        createTime: index < PAST.length ? daysAgo(index * 2 + 1, 9) : daysAgo(100),
      }))
    }),
)

const SOURCES = [
  ['moneyChargeSurplus'],
  ['moneyGiveSurplus'],
  ['moneyChargeSurplus', 'moneyGiveSurplus'],
  ['moneyGiveSurplus', 'moneyChargeSurplus'],
] as const

function move(member: Member, moved: Moved) {
  for (const field of ['moneyCharge', 'moneyGive'] as const)
    member[`${field}Surplus`] = round(member[`${field}Surplus`] + signOf(moved) * (moved[field] ?? 0))
  movements.add(movementOf(member, moved))
}

/** What a balance has paid, and from which parts of it, until it is given back. */
interface Charge extends About {
  /** The order or invoice that it has paid for. */
  recordId: string
  memberId: string
  moneyCharge: number
  moneyGive: number
  goodsName: string | null
}
export const charges = table<Charge>('recordId', () => {
  const paying = (memberId: string) => !!members.find(memberId)?.moneyChargeSurplus
  return [
    ...inspectionOrders.rows
      .filter(
        ({ merchantId, consumerPrice, orderResultTesting: state }) =>
          consumerPrice && paying(merchantId) && !'458'.includes(state),
      )
      .map((order) => ({
        recordId: order.id,
        memberId: order.merchantId,
        moneyCharge: order.consumerPrice!,
        moneyGive: 0,
        goodsName: order.goodsName,
        testingCompany: order.testingCompany,
        vin: order.vin,
      })),
    ...invoices.rows
      .filter((one) => one.paymentStatus === '1' && one.isInvoicePayment === '0' && paying(one.subCompanyId))
      .map(({ id: recordId, subCompanyId: memberId, actualPrice }) => ({
        recordId,
        memberId,
        moneyCharge: Number(actualPrice),
        moneyGive: 0,
        goodsName: '开票服务费',
      })),
  ]
})

/** What is paid for; without a record it never comes back. */
type Bought = About & { recordId?: string; goodsName: string | null }

/** Takes a price from the balances that `paymentMethod` names, in its order; refuses when they hold too little. */
export function pay(memberId: string, price: number, bought: Bought, paymentMethod: string | number = 2) {
  const member = memberOf(memberId)
  const sources = SOURCES[Number(paymentMethod)] ?? refuse('支付方式错误')
  if (round(sources.reduce((total, source) => total + member[source], 0)) < price) refuse('下单失败，账户余额不足')
  const parts = { moneyChargeSurplus: 0, moneyGiveSurplus: 0 }
  let left = price
  for (const source of sources) {
    parts[source] = Math.min(left, member[source])
    left = round(left - parts[source])
  }
  const { moneyChargeSurplus: moneyCharge, moneyGiveSurplus: moneyGive } = parts
  const { recordId, ...about } = bought
  move(member, { consumptionType: '1', moneyCharge, moneyGive, ...about })
  if (recordId) charges.add({ recordId, memberId, moneyCharge, moneyGive, ...about })
}

/** What was paid for does not come about: the money goes back to whom and where it came from, once. */
export function payBack(recordId: string, remarksInfo: string | null = null) {
  const charge = charges.find(recordId)
  if (!charge) return false
  charges.remove(charge)
  const { recordId: _, memberId, ...moved } = charge
  move(memberOf(memberId), { consumptionType: '3', ...moved, remarksInfo })
  return true
}

/** Who of a member's people may pay from his balance, and for what; the owner always may. */
export interface Operator {
  id: string
  memberId: string
  userId: string
  /** "1" inspections, "2" invoices, "3" after-sale services. */
  paymentType: string
}
export const operators = table<Operator>('id', () =>
  users.rows
    .filter(({ username }) => username === 'merchanstaff')
    .map(({ userId, merchantId }) => ({
      id: hexId('operator', userId),
      memberId: merchantId!,
      userId,
      paymentType: '1',
    })),
)
export const mayPay = ({ userId, role }: User, paymentType: string) =>
  ['merchan', 'agency'].includes(role) ||
  operators.rows.some((entry) => entry.userId === userId && entry.paymentType === paymentType)
