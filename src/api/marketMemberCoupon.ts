import { type PageAsk, type Paged, post } from '@/server/request'

import type { Consumer, Coupon } from './marketMemberUser'

const use = post<{ couponCode: string }>('/marketMemberCoupon/cancelCoupon')
/** Uses a coupon up. */
export const cancelCoupon = (couponCode: string) => use({ couponCode })
const forget = post<{ couponCode: string }>('/marketMemberCoupon/deleteCancelCoupon')
/** Removes the record; the coupon stays used. */
export const deleteCancelCoupon = (couponCode: string) => forget({ couponCode })

type Text = string | null
export interface UsedCouponQuery {
  marketId: Text
  marketName: Text
  /** Whose people took the coupon. */
  cancelMerchantId: Text
  merchantName: Text
  startTime: string
  endTime: string
  /** The type of the coupon's holder. */
  memberConfigCode: string
  couponCode: string
  /** Who took it, and how he is called. */
  cancelAccount: Text
  userName: Text
}
export type UsedCoupon = Coupon & Pick<Consumer, 'userName' | 'headPortraitUrl'>
export const selectCancelCouponList = post<UsedCouponQuery & PageAsk, Paged<UsedCoupon> | null>(
  '/marketMemberCoupon/selectCancelCouponList',
)

export interface CouponTaker {
  userId: string
  realName?: Text
  mobile?: Text
}
export const getCouponCancelUserInfo = post<
  { searchNameOrPhone: Text; marketId: Text; merchantId: Text },
  CouponTaker[] | null
>('/marketMemberCoupon/getCouponCancelUserInfo')
