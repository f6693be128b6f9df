import { getXianYuUnbind, selectXianYuMerchantInfo } from '@/api/xianyu'
import type { Action } from '@/composables/useActions'
import { isThere } from '@/composables/useOnce'
import { btnQx } from '@/session/power'

/** Ends a merchant's account at the second-hand market. */
export const unbinding = <R>(merchantOf: (record: R) => string): Action<R> => ({
  text: '解除绑定',
  who: () => btnQx('bindXY:unBind'),
  question: () => ({ title: '解除绑定', text: '确定要解除绑定吗？' }),
  run: (record) => getXianYuUnbind({ merchantId: merchantOf(record) }),
  trace: (record) => isThere(selectXianYuMerchantInfo({ merchantId: merchantOf(record) })),
  done: '解绑成功',
  refused: 'close',
})
