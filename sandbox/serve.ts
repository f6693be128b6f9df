import type { Ask, Handler } from './ask'

export * from './ask'
export * from './handlers'
export * from './rights'

interface Route {
  handler: Handler
  open?: boolean
  sign?: (ask: Ask) => string
}
type Routes = Record<string, Handler | Route>

/** A call without a session: its `user` is nobody. It may have to carry a sign. */
export const open = (handler: Handler, sign?: Route['sign']): Route => ({ handler, open: true, sign })

interface Served extends Route {
  key: string
  pattern: RegExp
}
const served = new Map<string, Served>()
let complete = false
/** From now on a path is given anew only when its file was edited under the running server. */
export const allServed = () => void (complete = true)

const isOpenPart = (part: string | undefined) => part?.startsWith(':')
/** Would some path fit both? One that is written out goes first; between two others chance would decide. */
export function collide(one: string, other: string) {
  const [parts, others] = [one.split('/'), other.split('/')]
  if (!parts.some(isOpenPart) || !others.some(isOpenPart)) return one === other
  const fits = (part: string, place: number) => part === others[place] || isOpenPart(part) || isOpenPart(others[place])
  return parts.length === others.length && parts.every(fits)
}

const notes = new Map<string, (ask: Ask) => void>()
/** Notes each call to these paths that was not refused, as the log of a car does. */
export function note(prefix: string, table: Record<string, (ask: Ask) => void>) {
  for (const [name, write] of Object.entries(table)) notes.set(name.replace(' ', ` /lanyu${prefix}/`), write)
}

function register(prefix: string, routes: Routes, openAll = false) {
  for (const [name, given] of Object.entries(routes)) {
    const [method, path] = name.split(' ')
    const key = `${method} ${prefix}/${path}`
    const route = typeof given === 'function' ? { handler: given, open: openAll } : given
    const rival = [...served.keys()].find((other) => collide(key, other))
    if (rival && !complete) throw new Error(`${key} and ${rival} answer the same path`)
    if (rival) served.delete(rival)
    served.set(key, { ...route, key, pattern: new RegExp(`^${key.replace(/:(\w+)/g, '(?<$1>[^/]*)')}$`) })
  }
}

/**
 * Answers calls of the app:
 * `serve('/car', { 'POST selectById': one(cars), 'GET toTips/:vin': ({ params }) => ... })`
 */
export const serve = (prefix: string, routes: Routes) => register(`/lanyu${prefix}`, routes)

/** The same for the open web API, which knows no sessions. */
export const serveOpen = (prefix: string, routes: Routes) => register(`/lanyu_pc${prefix}`, routes, true)

const decoded = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** What answers a path. One that is written out goes before one with a part left open. */
export function routeOf(method: string, path: string) {
  const key = `${method} ${path}`
  const route = served.get(key) ?? [...served.values()].find(({ pattern }) => pattern.test(key))
  if (!route) return
  const parts = Object.entries(route.pattern.exec(key)?.groups ?? {})
  const handler: Handler = async (ask) => {
    const result = await route.handler(ask)
    notes.get(route.key)?.(ask)
    return result
  }
  return { ...route, handler, params: Object.fromEntries(parts.map(([name, text]) => [name, decoded(text)])) }
}
