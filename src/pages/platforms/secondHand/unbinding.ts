import { btnQx } from '@/session/power'

/** How the end of an account at the second-hand market is asked for. */
export const unbinding = {
  text: '解除绑定',
  who: () => btnQx('bindXY:unBind'),
  question: () => ({ title: '解除绑定', text: '确定要解除绑定吗？' }),
  refused: 'close',
} as const
