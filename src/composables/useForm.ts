import { inject, type InjectionKey, type MaybeRefOrGetter, provide, reactive, ref, toRaw, toValue } from 'vue'

import { verifyFunc } from '@/common/checks'
import { emitEvent, goBack, hideLoading, loading, toast, useOnTop } from '@/frame'
import type { AppEvents } from '@/frame/events'
import type { Reply } from '@/server/request'

export type { FormRow } from './formRows'

/** When a record fails, and what the user is told; a function may answer in its own way and say nothing. */
export type Check<T> = readonly [fails: (record: T) => unknown, say: string | ((record: T) => string | void)]

type Some<K extends string> = { [P in K]?: unknown }
/** One of the fields is empty; 0, false and "null" count as empty too. */
export const empty =
  <K extends string>(...keys: K[]) =>
  (record: Some<K>) =>
    keys.some((key) => verifyFunc(record[key]))
/** The text holds nothing but blanks. */
export const blank =
  <K extends string>(key: K) =>
  (record: Some<K>) =>
    !String(record[key] ?? '').trim()

export interface FormSettings<T, R> {
  /** In the order in which they are tested; the first that fails is told. */
  checks?: readonly Check<T>[]
  /** The server call. It gets a copy: after a refusal the form is as it was. */
  send: (record: T) => Promise<Reply<R> | undefined> | unknown
  /** Shown on success; the server's message when absent, nothing when empty. */
  done?: string
  event?: keyof AppEvents
  /** Not when the user has left the page meanwhile. */
  then?: 'back' | ((result: R) => unknown)
  /** Stays closed for this time (ms) even when the answer came earlier. */
  guard?: MaybeRefOrGetter<number>
}

const uploadsKey: InjectionKey<Set<Promise<unknown>>> = Symbol('open uploads')
const waiting =
  (open?: Set<Promise<unknown>>) =>
  async <V>(work: Promise<V>) => {
    open?.add(work)
    return work.finally(() => open?.delete(work))
  }

/** For controls that send pictures: the form around them waits for what is still on its way. */
export const useOpenUploads = () => waiting(inject(uploadsKey, undefined))
/** Has a form wait for a piece of work before it is sent. */
export type Wait = ReturnType<typeof useOpenUploads>

const copy = <T>(record: T) => JSON.parse(JSON.stringify(toRaw(record))) as T
const isReply = (value: unknown): value is Reply<never> =>
  typeof value === 'object' && value !== null && 'code' in value

/** A record that is filled in, checked and sent once. */
export function useForm<T extends object, R = unknown>(start: T, settings: FormSettings<T, R>) {
  const record = reactive(copy(start)) as T
  const busy = ref(false)
  const uploads = new Set<Promise<unknown>>()
  provide(uploadsKey, uploads)
  const isSeen = useOnTop()

  function accepted() {
    const failed = settings.checks?.find(([fails]) => fails(record))
    const text = typeof failed?.[1] === 'function' ? failed[1](record) : failed?.[1]
    if (text) toast(text)
    return !failed
  }

  async function send() {
    loading('正在提交...')
    try {
      return await settings.send(copy(record))
    } finally {
      hideLoading()
    }
  }

  async function submit() {
    if (busy.value) return
    busy.value = true
    let closed: Promise<unknown> | undefined
    try {
      if (uploads.size) loading()
      while (uploads.size) await Promise.allSettled(uploads)
      hideLoading()
      if (!accepted()) return
      closed = new Promise((resolve) => setTimeout(resolve, toValue(settings.guard) ?? 0))
      const reply = await send()
      if (!isReply(reply)) return
      const message = reply.code === 200 ? (settings.done ?? reply.message) : reply.message
      if (message) toast(message)
      if (reply.code !== 200) return
      if (settings.event) emitEvent(settings.event)
      if (!isSeen()) return
      if (settings.then === 'back') await goBack()
      else await settings.then?.(reply.result)
    } finally {
      void Promise.resolve(closed).then(() => (busy.value = false))
    }
  }

  return { record, busy, submit, /** For the page's own look-ups. */ wait: waiting(uploads) }
}
