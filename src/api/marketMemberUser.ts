import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

export interface Opinion {
  contactWay: string
  phone: string
  /** Addresses joined by ",". */
  screenshot: string
  problemDescription: string
}
export const insertOpinionBoxApp = post<Opinion, null>('/marketMemberUser/insertOpinionBoxApp')

/** A car that was certified as a member's own. */
export interface CertifiedCar {
  licensePlateNumber?: Text
  vehicleOwner?: Text
  /** "0" works for hire. */
  nature?: Text
  vin?: Text
  engineNumber?: Text
  carCreateTime?: Text
  drivingLicenseUrl?: Text
}
/** Somebody who buys cars, as a member of a market. */
export interface Consumer extends CertifiedCar {
  userId: string
  marketId: string
  marketName?: Text
  userName?: Text
  phone?: Text
  /** "1" female, all else male. */
  gender?: Text
  headPortraitUrl?: Text
  /** "1" plain, all else certified. */
  memberType?: Text
  memberName?: Text
  userSource?: Text
  groupName?: string[] | null
  userCreateTime?: Text
}

interface ConsumerQuery {
  marketId: Text
  marketName: Text
  startTime: string
  endTime: string
  /** The last six characters. */
  vin: string
}
export const selectMemberList = post<ConsumerQuery & { memberType: string } & PageAsk, Paged<Consumer> | null>(
  '/marketMemberUser/selectMemberList',
)
const memberInfo = post<{ userId: string }, Consumer | null>('/marketMemberUser/getMemberInfo')
export const getMemberInfo = (userId: string) => memberInfo({ userId })

export interface ConsumerVisit {
  operationDate: string
  operationTitle?: Text
  accessSeconds?: number | null
}
/** `operationBy` is the member's phone number. */
export const memberCustomerByOperationBy = post<
  { operationBy: string; marketId: string } & PageAsk,
  Paged<ConsumerVisit> | null
>('/marketMemberUser/memberCustomerByOperationBy')

export interface Coupon {
  couponCode: string
  couponName?: Text
  /** "1" an amount in yuan, "2" a discount. */
  couponType?: Text
  couponMoney?: number | string | null
  couponDiscount?: number | string | null
  /** "0" open, "1" used, all else void. */
  isUse?: Text
  availableItem?: Text
  conditionsOfUse?: Text
  validityStart?: Text
  instructions?: Text
  marketName?: Text
  /** When it was used, and who took it. */
  cancelTime?: Text
  cancelBy?: Text
}
export const selectMemberCoupon = post<{ userId: string; marketId: string } & PageAsk, Paged<Coupon> | null>(
  '/marketMemberUser/selectMemberCoupon',
)
export const switchoverType = post<{ userId: string; memberCode: string }>('/marketMemberUser/switchoverType')

/** A member's application to have a car certified. */
export interface Application extends Consumer {
  id: string
  /** "0" waiting, "1" approved, "2" rejected, "3" cancelled. */
  approvalStatus: string
  approvalTime?: Text
  causeOfRejection?: Text
  marketMemberLog?: { logContents: string; approverName?: Text; approverTime?: Text }[] | null
}
const applications = post<object, Paged<Application> | null>('/marketMemberUser/selectAuthenticationList')
export const selectAuthenticationList = (query: ConsumerQuery & PageAsk) =>
  applications({ ...query, type: '', respoName: '' })
export const getAuthenticationInfo = post<{ userId: string; id: string }, Application | null>(
  '/marketMemberUser/getAuthenticationInfo',
)
export const memberApprovalProcess = post<{
  /** "1" approves, "2" rejects with a reason. */
  approvalStatus: '1' | '2'
  userId: string
  marketId: string
  causeOfRejection?: string
}>('/marketMemberUser/memberApprovalProcess')
export const deleteAuthentication = get<null, [id: string]>('/marketMemberUser/deleteAuthentication')

interface HeldCoupon {
  memberCoupon: Coupon
  marketMemberUser?: Partial<Consumer> | null
}
const openCoupon = post<{ couponCode: string }, HeldCoupon | null>('/marketMemberUser/selectCancelMeMemberCouponInfo')
const usedCoupon = post<{ couponCode: string }, HeldCoupon | null>(
  '/marketMemberUser/selectCancelCouponInfoByCouponCode',
)
/** Finds open coupons only. */
export const selectCancelMeMemberCouponInfo = (couponCode: string) => openCoupon({ couponCode })
/** Finds used ones only. */
export const selectCancelCouponInfoByCouponCode = (couponCode: string) => usedCoupon({ couponCode })
