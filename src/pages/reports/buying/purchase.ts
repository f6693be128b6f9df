import { computed, reactive, ref, shallowRef, watch } from 'vue'

import type { ReportEdition } from '@/api/reportOrders'
import type { AnswerState } from '@/composables/answer'
import { useTried } from '@/composables/useNextTry'
import { goWindow, loading, toast } from '@/frame'
import type { Query } from '@/frame/query'
import { isUnasked } from '@/frame/unasked'
import { type Paged, type Reply, resultOf } from '@/server/request'

import { PAYMENT } from '../orders/useReportActions'

/** The samples of all kinds of reports, this one first. */
export const showSamples = (kind: number) =>
  goWindow('/pages/loosInsurance/reportExample/reportExample', { naviTitle: '报告样例', type: 0, curType: kind })

/** Tells the first thing that is missing. */
export function isReady(checks: readonly (readonly [given: unknown, text: string])[]) {
  const missing = checks.find(([given]) => !given)
  if (missing) toast(missing[1])
  return !missing
}

/** Goes on to the payment; without a price there is nothing to be paid. */
export function buy({ goodsId, goodsName, goodsPrice, goodsSource, reportType }: ReportEdition, car: Query) {
  if (typeof goodsPrice !== 'number') return toast('价格换算出错，请联系管理员')
  return goWindow(PAYMENT, { ...car, goodsId, goodsName, goodsPrice, goodsSource, reportType })
}

type EditionCall = (page: {
  pageNum: number
  pageSize: number
}) => Promise<Reply<Paged<ReportEdition> | null> | undefined>
/** The editions on offer, read each time the form is `active`; the former ones stay when none come. */
export function useEditions(ask: EditionCall, active: () => boolean) {
  const editions = shallowRef<ReportEdition[]>([])
  const chosen = ref(0)
  const state = ref<AnswerState>('busy')
  const reload = useTried(async () => {
    if (!isUnasked()) state.value = 'busy'
    loading()
    const reply = await ask({ pageNum: 1, pageSize: 100 })
    const list = resultOf(reply)?.list
    state.value = reply?.code === 200 ? 'empty' : 'failed'
    if (list?.length) editions.value = list
    return reply
  })
  watch(active, (isActive) => isActive && void reload(), { immediate: true })
  return {
    answer: reactive({ state, result: editions, reload }),
    chosen,
    edition: computed(() => editions.value[chosen.value]),
  }
}
