import { deleteCancelCoupon } from '@/api/marketMemberCoupon'
import { selectCancelCouponInfoByCouponCode } from '@/api/marketMemberUser'
import type { Action } from '@/composables/useActions'
import { isThere } from '@/composables/useOnce'
import { btnQx } from '@/session/power'

/** Removes the record of a used coupon, from its list or its detail. */
export const removal = <T>(codeOf: (record: T) => string, then?: 'back'): Action<T> => ({
  text: '删除订单',
  who: () => btnQx('verificationManagement:deleteOrder'),
  question: () => ({ title: '提示', text: '您确定删除该记录嘛？', yes: '是', no: '否' }),
  run: (record) => deleteCancelCoupon(codeOf(record)),
  trace: (record) => isThere(selectCancelCouponInfoByCouponCode(codeOf(record))),
  refused: 'close',
  then,
})
