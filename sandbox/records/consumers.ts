import { dayAgo, daysAgo, hexId } from '../make'
import { table } from '../tables'
import { markets } from './markets'
import { merchants, merchantsOf } from './merchants'
import { users } from './users'

// People who buy cars, as members of a market; merchants with a balance are in `members.ts`.

type Text = string | null

/** What a market calls its members; "1" are those without a certified car. */
export const memberTypes = (marketId: unknown) =>
  ['671', 'fb9'].includes(String(marketId))
    ? [
        { id: '1', memberName: '普通会员' },
        { id: '2', memberName: '认证会员' },
        { id: '3', memberName: 'VIP会员' },
      ]
    : []
export const typeName = (marketId: string, type: string) =>
  memberTypes(marketId).find(({ id }) => id === type)?.memberName ?? '普通会员'

interface CertifiedCar {
  licensePlateNumber: Text
  vehicleOwner: Text
  /** "0" works for hire. */
  nature: Text
  vin: Text
  engineNumber: Text
  carCreateTime: Text
  drivingLicenseUrl: Text
}
export interface Consumer extends CertifiedCar {
  userId: string
  marketId: string
  marketName: string
  /** Missing as long as he has not told it. */
  userName: Text
  phone: Text
  /** "1" female. */
  gender: Text
  headPortraitUrl: Text
  memberType: string
  memberName: string
  userSource: string
  groupName: string[]
  userCreateTime: string
}
const NO_CAR: CertifiedCar = {
  licensePlateNumber: null,
  vehicleOwner: null,
  nature: null,
  vin: null,
  engineNumber: null,
  carCreateTime: null,
  drivingLicenseUrl: null,
}
const NAMES = '陈晓东 林美华 黄志强 赵雅琴 孙浩然 吴佳怡 郑凯文 冯丽萍 褚建平 卫思远 蒋雨桐 沈子墨'.split(' ')
const carAt = (index: number): CertifiedCar => ({
  licensePlateNumber: index % 2 ? `浙AD${10_586 + index}` : `浙A${7_586 + index * 3}K`.slice(0, 7),
  vehicleOwner: index === 5 ? null : NAMES[index % NAMES.length]!,
  nature: index % 4 ? '1' : '0',
  vin: `LFV2A21K6G${String(4_100_010 + index * 137)}`,
  engineNumber: `EA${211_500 + index}`,
  carCreateTime: dayAgo(400 + index * 30),
  drivingLicenseUrl: `/host/papers/driving-${index}.jpg`,
})

export const consumers = table<Consumer>('userId', () =>
  ['671', 'fb9'].flatMap((marketId) =>
    NAMES.map((name, index) => {
      const memberType = ['1', '2', '3'][index % 3]!
      return {
        userId: hexId('consumer', marketId, index),
        marketId,
        marketName: markets.find(marketId)!.marketName,
        userName: index === 3 ? null : name,
        phone: index === 6 ? null : `1390571${String(1000 + index * 53)}`,
        gender: ['0', '1', '2', null][index % 4]!,
        headPortraitUrl: index % 2 ? `/host/people/${encodeURIComponent(name)}.svg` : null,
        memberType,
        memberName: typeName(marketId, memberType),
        userSource: index % 2 ? '微信小程序' : '市场活动',
        groupName: index % 4 ? [] : ['高意向', 'SUV'],
        userCreateTime: daysAgo(index * 3, 14, 7),
        ...(memberType === '1' ? NO_CAR : carAt(index)),
      }
    }),
  ),
)

export interface ConsumerVisit {
  id: string
  marketId: string
  phone: string
  operationDate: string
  operationTitle: string
  accessSeconds: number
}
/** What members have looked at; the second one more than a page. */
export const consumerVisits = table<ConsumerVisit>('id', () =>
  consumers.rows.flatMap(({ userId, marketId, phone }, index) =>
    phone
      ? Array.from({ length: index === 1 ? 26 : index % 4 }, (_, place) => ({
          id: hexId('consumer visit', userId, place),
          marketId,
          phone,
          operationDate: daysAgo(place, 14, 7),
          operationTitle: ['凯美瑞 2021款', '市场首页', '优惠券专区'][place % 3]!,
          accessSeconds: 12 + place * 7,
        }))
      : [],
  ),
)

export interface Coupon {
  couponCode: string
  userId: string
  marketId: string
  marketName: string
  couponName: string
  /** "1" an amount in yuan, "2" a discount. */
  couponType: string
  couponMoney: number | null
  couponDiscount: string | null
  /** "0" open, "1" used, "2" void. */
  isUse: string
  availableItem: string
  conditionsOfUse: string
  validityStart: string
  instructions: Text
  cancelTime: Text
  cancelBy: Text
  /** Who took it, and for whom. */
  cancelAccount: Text
  cancelMerchantId: Text
  /** The record of its use was removed. It stays used. */
  isHidden?: boolean
}
/** Each certified member has some; those of the first can be typed in. */
export const coupons = table<Coupon>('couponCode', () => {
  const takers = ['merchan', 'merchanstaff', 'market', 'marketstaff'].map((name) =>
    users.rows.find(({ username }) => username === name)!,
  )
  return consumers.rows
    .filter(({ memberType }) => memberType !== '1')
    .flatMap(({ userId, marketId, marketName }, member) =>
      Array.from({ length: member === 0 ? 12 : 4 }, (_, index) => {
        const isMoney = index % 2 === 0
        const isUse = ['0', '0', '1', '2'][index % 4]!
        const taker = isUse === '1' && marketId === '671' ? takers[member % 4] : undefined
        return {
          couponCode: `${marketId === '671' ? 'k' : 's'}${String(member).padStart(2, '0')}${hexId('c', index).slice(0, 3)}${index}`,
          userId,
          marketId,
          marketName,
          couponName: isMoney ? '精洗代金券' : '保养折扣券',
          couponType: isMoney ? '1' : '2',
          couponMoney: isMoney ? 50 + index * 10 : null,
          couponDiscount: isMoney ? null : '8.5',
          isUse,
          availableItem: isMoney ? '洗车美容' : '常规保养',
          conditionsOfUse: isMoney ? '满200元可用' : '限本人使用',
          validityStart: `${dayAgo(30)} 至 ${dayAgo(-180)}`,
          instructions: isMoney ? '每次限用一张' : null,
          cancelTime: isUse === '1' ? daysAgo(member + 1, 15, 20) : null,
          cancelBy: taker?.realName ?? (isUse === '1' ? '市场客服' : null),
          cancelAccount: taker?.userId ?? null,
          cancelMerchantId: taker?.merchantId ?? null,
        }
      }),
    )
})

export interface Application extends CertifiedCar {
  id: string
  userId: string
  marketId: string
  marketName: string
  /** "0" waiting, "1" approved, "2" rejected, "3" cancelled. */
  approvalStatus: string
  approvalTime: Text
  causeOfRejection: Text
  marketMemberLog: { logContents: string; approverName: Text; approverTime: string }[]
}
/** To have a car certified as one's own. */
export const applications = table<Application>('id', () =>
  consumers.rows.map(({ userId, marketId, marketName }, index) => {
    const approvalStatus = ['0', '1', '2', '3'][index % 4]!
    const applied = { logContents: '提交认证申请', approverName: null, approverTime: daysAgo(index + 1, 9, 30) }
    const decided = approvalStatus === '1' ? '审核通过' : approvalStatus === '2' ? '审核驳回' : '取消申请'
    return {
      id: hexId('application', userId),
      userId,
      marketId,
      marketName,
      approvalStatus,
      ...carAt(index),
      approvalTime: daysAgo(index, 10, 15),
      causeOfRejection: approvalStatus === '2' ? '行驶证照片不清晰' : null,
      marketMemberLog:
        approvalStatus === '0'
          ? [applied]
          : [{ logContents: decided, approverName: '周建明', approverTime: daysAgo(index, 10, 15) }, applied],
    }
  }),
)

/** Who may take coupons for a market, or for one of its merchants. */
export const couponTakers = (marketId: unknown, merchantId: unknown) =>
  users.rows.filter(
    (user) =>
      user.marketId === marketId &&
      ['market', 'marketstaff', 'merchan', 'merchanstaff'].includes(user.role) &&
      (!merchantId || user.merchantId === merchantId) &&
      (!user.merchantId || merchantsOf(marketId).includes(merchants.find(user.merchantId)!)),
  )
