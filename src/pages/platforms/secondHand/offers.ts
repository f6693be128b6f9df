import type { Car } from '@/api/car'
import { type OfferedCar, reviewXianYuCar, selectXianYuCarByMany } from '@/api/xianyu'
import { states } from '@/common/codes'
import type { Action } from '@/composables/useActions'
import { btnQx } from '@/session/power'

/** Where a car stands at the second-hand market. Below zero it is gone. */
export const OFFER_STATES = states({
  0: ['上架', 'done'],
  1: ['已售出', 'notice'],
  99: ['其它', 'idle'],
  '-1': ['删除', 'idle'],
  '-2': ['下架', 'idle'],
  '-11': ['商品未认证', 'refused'],
})
/** Cards name the market beside it, and one state in another way. */
export const offerState = (code?: string | null) => {
  const state = OFFER_STATES[code ?? '']
  return state && { tone: state.tone, text: `闲鱼${code === '99' ? '其他' : state.label}` }
}
export const OFFER_REVIEWS = states({
  0: ['待审核', 'waiting'],
  1: ['审核通过', 'done'],
  2: ['审核驳回', 'refused'],
})
export const RANKS: Record<number, string> = {
  0: '普通用户',
  1: '车商认证',
  6: '基础会员',
  7: '进阶会员',
  8: '尊享会员',
}
/** The server's own text, rare characters included. */
export const fullText = (limit: number | string) => `当前上传⻋辆数量已超过系统最⼤限额${limit}，请减少上传数量后重试。`

/** How far the review of a car's offer is; null when there is none, undefined when that cannot be learned. */
export async function reviewOf(id: string | null | undefined, { marketId, vin }: Pick<Car, 'marketId' | 'vin'>) {
  const reply = await selectXianYuCarByMany({ marketId, vin: vin?.slice(-6), pageNum: 1, pageSize: 15 })
  if (reply?.code !== 200) return
  return reply.result?.list.find((offer) => offer.id === id)?.xianyuReviewState ?? null
}

/** The market's answer to an offer, in its list and on the car's detail. */
export const reviewActions = <R extends Car>(
  idOf: (record: R) => string | null | undefined,
  waits: (record: R) => boolean,
) =>
  [
    {
      text: '审核驳回',
      who: () => btnQx('bindXY:auditReject'),
      when: waits,
      question: () => ({ title: '审核驳回', text: '确认要审核驳回吗？', hint: '请输入驳回原因' }),
      run: (record, xianyuReason) => reviewXianYuCar({ id: idOf(record), xianyuReviewState: '2', xianyuReason }),
      trace: (record) => reviewOf(idOf(record), record),
      refused: 'close',
    },
    {
      text: '审核通过',
      main: true,
      who: () => btnQx('bindXY:auditPass'),
      when: waits,
      question: () => ({ title: '审核通过', text: '确认要审核通过吗？' }),
      run: (record) => reviewXianYuCar({ id: idOf(record), xianyuReviewState: '1', xianyuReason: null }),
      trace: (record) => reviewOf(idOf(record), record),
      refused: 'close',
    },
  ] satisfies Action<R>[]
export const waits = ({ xianyuReviewState }: OfferedCar) => xianyuReviewState === '0'
