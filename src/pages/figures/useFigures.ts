import { reactive, ref, shallowRef, watch } from 'vue'

import { useNextTry } from '@/composables/useNextTry'
import { onPullDown, toast } from '@/frame'
import { isUnasked } from '@/frame/unasked'
import type { Reply } from '@/server/request'

/** The code of an answer that a block gives itself when there is nothing to ask for. */
export const NOTHING_ASKED = 0

/**
 * Figures and the query that they belong to: another query shows none until its own answer is there.
 * The same query asked again keeps them, whatever comes of it.
 */
export function useFigures<Query extends object, Result>(
  query: () => Query,
  ask: (query: Query) => Promise<Reply<Result> | undefined>,
  /** Pull-down asks again only for what has failed. */
  stays = false,
) {
  const result = shallowRef<Result>()
  const state = ref<'busy' | 'ready' | 'empty' | 'failed'>('busy')
  const text = ref<string>()
  let asked = ''
  let pending: Promise<void> | undefined
  const tries = useNextTry(reload)

  function reload(): Promise<void> {
    const now = query()
    const key = JSON.stringify(now)
    // A page that comes to the front asks, and so does a new block: one question is enough.
    if (pending && key === asked) return pending
    if (key !== asked) result.value = undefined
    asked = key
    if (!result.value && !isUnasked()) state.value = 'busy'
    tries.begun()
    const mine: Promise<void> = answer(now, () => mine === pending).finally(() => {
      if (mine === pending) pending = undefined
    })
    return (pending = mine)
  }
  async function answer(now: Query, isNewest: () => boolean) {
    const isQuiet = isUnasked()
    const reply = await ask(now)
    if (!isNewest()) return
    tries.ended(reply ?? result.value)
    text.value = undefined
    if (reply?.code === 200) {
      result.value = reply.result ?? ({} as Result)
      state.value = 'ready'
    } else if (reply?.code === NOTHING_ASKED) {
      text.value = reply.message
      state.value = 'empty'
    } else {
      if (reply && !isQuiet) toast(reply.message)
      if (!result.value) state.value = 'failed'
    }
  }

  watch(
    () => JSON.stringify(query()),
    () => void reload(),
    { immediate: true },
  )
  onPullDown(() => (stays && result.value ? undefined : reload()))
  return reactive({ result, state, text, reload })
}
