import { reactive, watch } from 'vue'

import type { NetworkType } from './network'
import type { Outcome, PermissionKey } from './permissions'

/** Used up by the next question of its kind; without one the stand-in asks the person at the browser. */
interface NextAnswers {
  scan: string
  pictures: File[]
  video: File
  file: File
  /** What a mini program answers on return. */
  miniProgram: string
  /** What the outside dealer tool says to a request for authorisation. */
  dealerTool: string
  /** Whether something reaches the messenger. */
  share: boolean
  /** The next call to the server gets no answer. */
  timeOut: boolean
}

const asDelivered = () => ({
  os: 'android' as 'android' | 'ios',
  brand: 'huawei',
  model: 'ALN-AL00',
  /** Of the installed app. */
  version: '1.0.0',
  network: 'wifi' as NetworkType,
  /** 1 unless set. */
  permissions: {} as Partial<Record<PermissionKey, Outcome>>,
  /** Other apps, the messenger among them. */
  appsInstalled: true,
  /** 1000 is a passed check. */
  faceCode: 1000,
  position: { latitude: 30.2592, longitude: 120.2195 } as { latitude: number; longitude: number } | false,
  pushId: 'c1d0000000000000000000000000c1d0',
  badge: 0,
  next: {} as Partial<NextAnswers>,
  asked: [] as { service: string; details: unknown }[],
})

const KEY = 'phonePanel'
const kept = () => JSON.parse(sessionStorage.getItem(KEY) ?? '{}') as Partial<ReturnType<typeof asDelivered>>
const start = () => reactive({ ...asDelivered(), ...kept() })

/** The phone that stands behind the stand-ins: set by a person in the panel, or by a test. */
// A release build never asks here, and does not carry it.
export const panel = import.meta.env.VITE_SANDBOX ? start() : (undefined as never)
export const resetPanel = () => void Object.assign(panel, asDelivered())

/** Keeps what is set in the panel over a reload. */
export function keepPanel() {
  watch(panel, ({ next: _, asked: __, ...settings }) => sessionStorage.setItem(KEY, JSON.stringify(settings)))
  // For the console and for journeys.
  Object.assign(window, { phone: { panel, happen } })
}

/** Asks the sandbox's server, or tells it what happened outside the app. */
export async function askSandbox<T>(path: string, sent?: object): Promise<T> {
  const headers = { 'Content-Type': 'application/json' }
  const order = sent && { method: 'POST', headers, body: JSON.stringify(sent) }
  return (await fetch(`/sandbox-panel/${path}`, order)).json() as Promise<T>
}

/** Notes what the app wanted of the phone. */
export function noted(service: string, details?: unknown) {
  panel.asked = [...panel.asked.slice(-99), { service, details }]
}

export function nextAnswer<K extends keyof NextAnswers>(kind: K): NextAnswers[K] | undefined {
  const answer = panel.next[kind] as NextAnswers[K] | undefined
  delete panel.next[kind]
  return answer
}

interface PhoneEvents {
  front: void
  back: void
  backKey: void
  link: string
  push: string
}
const listeners = new Map<string, Set<(value: never) => void>>()

/** What happens to the phone by itself: `happen('push', '/pages/...')`. */
export function happen<N extends keyof PhoneEvents>(name: N, value?: PhoneEvents[N]) {
  for (const listener of listeners.get(name) ?? []) listener(value as never)
}

export function onPhone<N extends keyof PhoneEvents>(name: N, listener: (value: PhoneEvents[N]) => void) {
  listeners.set(name, (listeners.get(name) ?? new Set()).add(listener))
}
