import type { Action } from '@/composables/useActions'
import { btnQx } from '@/session/power'

/** Removes the record of a used coupon, from its list or its detail. */
export const removal = <T>(run: Action<T>['run'], then?: 'back'): Action<T> => ({
  text: '删除订单',
  who: () => btnQx('verificationManagement:deleteOrder'),
  question: () => ({ title: '提示', text: '您确定删除该记录嘛？', yes: '是', no: '否' }),
  run,
  refused: 'close',
  event: 'couponUsed',
  then,
})
