import { onScopeDispose, reactive, ref, shallowRef } from 'vue'

import { toast } from '@/frame'
import type { Reply } from '@/server/request'

import { type AnswerState, readable, stateOf } from './answer'

/**
 * A call that may be repeated before it has answered, as on every key of a search. Only the answer to the
 * latest request counts; after a failure the former result stays.
 */
export function useLatest<Args extends unknown[], Result>(ask: (...args: Args) => Promise<Reply<Result> | undefined>) {
  const result = shallowRef<Result>()
  const state = ref<AnswerState>('busy')
  let turn = 0
  let asked: Args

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

  /** Forgets the result and whatever is still on its way. */
  function drop() {
    turn++
    result.value = undefined
  }
  onScopeDispose(() => void turn++)

  return reactive({ result, state, load, reload: () => load(...asked), drop })
}
