import { type Component, ref } from 'vue'

import type { EntryItem } from '@/components/EntryMenu.vue'
import { ask, askText, emitEvent, goBack, type Question, type TextQuestion, toast } from '@/frame'
import type { AppEvents } from '@/frame/events'
import type { Reply } from '@/server/request'

/** Sends what the user has answered. False: it was refused, and the question stays open. */
export type Send<A = string> = (answer: A) => Promise<boolean>
/** A dialog of the action's own. */
export type OwnQuestion = (send: Send) => Promise<unknown>
/** False: it may not run, and the user knows why. Nothing: it needs no question. */
export type Asked = Question | TextQuestion | OwnQuestion | false | undefined

/** One thing that can be done with a record; its list card and its detail share the table. */
export interface Action<R> {
  text: string | ((record: R) => string)
  icon?: Component
  /** Colour of its tile in the menu. */
  tone?: EntryItem['tone']
  /** menu: always behind "更多". quick: a small icon beside it. Otherwise a button, as long as there is room. */
  place?: 'menu' | 'quick'
  /** Role and right; everybody when absent. */
  who?: () => boolean
  /** State of the record in which it is offered. */
  when?: (record: R) => boolean
  /** The one main button of the page; false: not even when it stands alone, because it ends or deletes something. */
  main?: boolean
  /** Asked before it runs. With a `hint` it asks for a text, mostly the reason. It may look something up first. */
  question?: (record: R) => Asked | Promise<Asked>
  /**
   * The server call, or a step such as opening a page. A question waits for what this gives:
   * nothing means that no answer came, and it stays open for another try.
   */
  run: (record: R, text: string) => Promise<Reply<unknown> | undefined> | unknown
  /** Shown on success; the server's message when absent, nothing when empty. */
  done?: string
  event?: keyof AppEvents
  then?: 'back' | ((record: R) => void)
  /** A refusal leaves the question open, unless it is to close, or to be followed like a success. */
  refused?: 'close' | 'follow'
  /** Sends nothing again for this time (ms), even when the answer came earlier. */
  guard?: number
}

const isReply = (value: unknown): value is Reply<unknown> =>
  typeof value === 'object' && value !== null && 'code' in value

/** Offers the actions of a record and runs them: one at a time, with question, message and what follows. */
export function useActions<R>(table: Action<R>[], reload?: () => unknown) {
  const busy = ref(false)
  const closed = new Map<Action<R>, Promise<unknown>>()

  function close(action: Action<R>) {
    if (!action.guard) return
    const opens = new Promise((resolve) => setTimeout(resolve, action.guard))
    closed.set(
      action,
      opens.then(() => closed.delete(action)),
    )
  }

  async function run(action: Action<R>, record: R) {
    if (busy.value || (closed.has(action) && !action.question)) return
    busy.value = true
    let follows = false
    let refused = false
    const send: Send = async (answer) => {
      await closed.get(action)
      close(action)
      const reply = await action.run(record, answer)
      if (!isReply(reply)) return reply !== undefined
      refused = reply.code !== 200
      const message = refused ? reply.message : (action.done ?? reply.message)
      if (message) toast(message)
      follows = !refused || action.refused === 'follow'
      return follows || !!action.refused
    }
    try {
      const question = await action.question?.(record)
      if (question === false) return
      if (!question) await send('')
      else if (typeof question === 'function') await question(send)
      else if ('hint' in question) await askText({ ...question, act: send })
      else await ask({ ...question, act: () => send('') })
    } finally {
      busy.value = false
    }
    // The record may have moved on since it was read.
    if (!follows) return void (refused && reload?.())
    if (action.event) emitEvent(action.event)
    if (action.then === 'back') await goBack()
    else if (action.then) action.then(record)
    else reload?.()
  }

  const offered = (record: R): OfferedAction[] =>
    table
      .filter((action) => (action.who?.() ?? true) && (action.when?.(record) ?? true))
      .map((action) => ({
        text: typeof action.text === 'function' ? action.text(record) : action.text,
        icon: action.icon,
        tone: action.tone,
        place: action.place,
        main: action.main,
        run: () => run(action, record),
      }))

  return { offered, busy }
}

export interface OfferedAction {
  text: string
  icon?: Component
  tone?: EntryItem['tone']
  place?: 'menu' | 'quick'
  main?: boolean
  /** Drawn as one that cannot run now. */
  disabled?: boolean
  run: () => unknown
}
