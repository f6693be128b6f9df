import { resetTables } from './tables'

export interface Call {
  method: string
  /** As the app names it: "/car/selectByMany". */
  path: string
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- tests look into it
  body: any
  /** The user name of who was signed in. */
  user: string | null
}

/** What was asked since the last `reset`. */
export const calls: Call[] = []
/** The bodies of the calls to one path. */
export const sent = (path: string) => calls.filter((call) => call.path === path).map(({ body }) => body)

/** Calls that no area answers, so that gaps show. */
export const unknownPaths = new Set<string>()

/** An answer that is given instead of the server's own. */
export interface Forced {
  /** The call it is for; any call without it. */
  path?: string | RegExp
  code?: number
  message?: string
  result?: unknown
  /** Milliseconds before the answer, which is then the server's own if there is no other. */
  delay?: number
  /** An HTTP status in place of an answer. */
  status?: number
  /** The server does what it was asked for, and its answer is lost. */
  lost?: boolean
  /** How often; once if not told. 0: until it is ended. */
  times?: number
}
const forced: Forced[] = []

/** `forceNext({ path: '/verify/sendSms', code: 500, message: '短信发送失败' })`; what it returns ends it. */
export function forceNext(answer: Forced) {
  const one = { times: 1, ...answer }
  forced.push(one)
  return () => void (forced.includes(one) && forced.splice(forced.indexOf(one), 1))
}

/** Goes out behind every navigation: who asks for "the next answer" does not mean this one. */
const UNSEEN = '/wechatUser/upWechatLog'

export function takeForced(path: string): Forced | undefined {
  const index = forced.findIndex(({ path: wanted }) =>
    wanted instanceof RegExp ? wanted.test(path) : wanted ? wanted === path : path !== UNSEEN,
  )
  const answer = forced[index]
  if (answer?.times && --answer.times === 0) forced.splice(index, 1)
  return answer
}

/** All records as at the start; nothing asked, nothing forced. */
export function reset() {
  resetTables()
  calls.length = 0
  forced.length = 0
  unknownPaths.clear()
}
