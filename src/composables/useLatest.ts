import { onScopeDispose, reactive, ref, shallowRef } from 'vue'

import { loading, toast, useStillOpen } from '@/frame'
import { notice } from '@/frame/layers'
import type { Reply } from '@/server/request'

import { type AnswerState, isEmpty, readable, stateOf } from './answer'

/**
 * A call that may be repeated before it has answered, as on every key of a search. Only the answer to the
 * latest request counts; after a failure the former result stays.
 */
export function useLatest<Args extends unknown[], Result>(ask: (...args: Args) => Promise<Reply<Result> | undefined>) {
  const isOpen = useStillOpen()
  const result = shallowRef<Result>()
  const state = ref<AnswerState>('busy')
  let turn = 0
  let asked: Args | undefined

  /** Gives the answer, or nothing when it was overtaken. */
  async function load(...args: Args) {
    const mine = ++turn
    asked = args
    state.value = 'busy'
    const reply = await readable(() => ask(...args))
    if (mine !== turn) return
    if (reply?.code === 200) {
      result.value = reply.result
      state.value = stateOf(reply.result)
    } else {
      state.value = 'failed'
      if (reply) toast(reply.message)
    }
    return reply
  }

  /**
   * For a tap on a row or menu that opens the result: as long as there is none it is asked for again. False: there is
   * none or it cannot be had, and the user has been told which.
   */
  async function ready(none = '暂无数据') {
    if (asked && isEmpty(result.value)) {
      toast('')
      loading()
      await load(...asked)
    }
    if (state.value === 'empty') toast(none)
    if (state.value === 'failed' && !notice.text) toast('加载失败，请重试')
    // What it would open belongs to the page that was left.
    return isOpen() && !isEmpty(result.value)
  }

  /** Forgets the result and whatever is still on its way. */
  function drop() {
    turn++
    result.value = asked = undefined
    state.value = 'busy'
  }
  onScopeDispose(() => void turn++)

  return reactive({ result, state, load, reload: () => asked && load(...asked), ready, drop })
}
