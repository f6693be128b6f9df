import { ref } from 'vue'

import type { Reply } from '@/common/request'
import { ask, askText, emitEvent, goBack, type Question, type TextQuestion, toast } from '@/frame'
import type { AppEvents } from '@/frame/events'

/** One thing that can be done with a record; its list card and its detail share the table. */
export interface Action<R> {
  text: string | ((record: R) => string)
  /** Role and right; everybody when absent. */
  who?: () => boolean
  /** State of the record in which it is offered. */
  when?: (record: R) => boolean
  /** The one main button of the page. */
  main?: boolean
  /** Asked before it runs. With a `hint` it asks for a text, mostly the reason. */
  question?: (record: R) => Question | TextQuestion
  /** The server call, or a step such as opening a page. */
  run: (record: R, text: string) => Promise<Reply<unknown> | undefined> | unknown
  /** Shown on success; the server's message when absent, nothing when empty. */
  done?: string
  event?: keyof AppEvents
  then?: 'back' | ((record: R) => void)
  /** Stays closed for this time (ms) even when the answer came earlier. */
  guard?: number
}

const isReply = (value: unknown): value is Reply<unknown> => typeof value === 'object' && value !== null && 'code' in value

/** Offers the actions of a record and runs them: one at a time, with question, message and what follows. */
export function useActions<R>(table: Action<R>[], reload?: () => unknown) {
  const busy = ref(false)

  async function run(action: Action<R>, record: R) {
    if (busy.value) return
    const question = action.question?.(record)
    const text = !question ? '' : 'hint' in question ? await askText(question) : (await ask(question)) ? '' : undefined
    if (text === undefined || busy.value) return
    busy.value = true
    const guard = new Promise((resolve) => setTimeout(resolve, action.guard ?? 0))
    try {
      const reply = await action.run(record, text)
      if (!isReply(reply)) return
      const message = reply.code === 200 ? (action.done ?? reply.message) : reply.message
      if (message) toast(message)
      if (reply.code !== 200) return
      if (action.event) emitEvent(action.event)
      if (action.then === 'back') await goBack()
      else if (action.then) action.then(record)
      else reload?.()
    } finally {
      void guard.then(() => (busy.value = false))
    }
  }

  const offered = (record: R) =>
    table
      .filter((action) => (action.who?.() ?? true) && (action.when?.(record) ?? true))
      .map((action) => ({
        text: typeof action.text === 'function' ? action.text(record) : action.text,
        main: action.main,
        run: () => run(action, record),
      }))

  return { offered, busy }
}

export type OfferedAction = ReturnType<ReturnType<typeof useActions>['offered']>[number]
