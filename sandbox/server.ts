/*
 * Answers the calls of the app and of the web API in one envelope of code, message and result. A
 * call is written to the journal, may meet a forced answer, and otherwise goes through `run`,
 * which finds the route, checks session and sign, and turns errors into codes. Refusals travel as
 * codes inside a reply of HTTP status 200.
 */
import { Hono, type HonoRequest } from 'hono'
import { cors } from 'hono/cors'

import { host } from './host'
import { calls, takeForced, unknownPaths } from './journal'
import { panel } from './panel'
import { type User, userOfToken } from './records/users'
import { allServed, type Ask, Refusal, routeOf, Told } from './serve'

// Each area registers its calls.
import.meta.glob(['./areas/*.ts', '!./areas/*.test.ts'], { eager: true })
// Has to follow the eager imports. Until here two routes for one path throw at start; afterwards
// the newer one replaces the older.
allServed()

export { calls, reset, sent, unknownPaths } from './journal'

async function contentOf(request: HonoRequest) {
  if (request.method === 'GET') return { body: request.query(), files: [] }
  // Anything that is not multipart is read as JSON, and a missing or broken body becomes `{}`.
  if (!request.header('Content-Type')?.startsWith('multipart/'))
    return { body: await request.json().catch(() => ({})), files: [] }
  const entries = [...(await request.formData())]
  return {
    body: Object.fromEntries(entries.filter(([, value]) => typeof value === 'string')),
    files: entries.map(([, value]) => value).filter((value): value is File => typeof value !== 'string'),
  }
}

/**
 * `undefined` becomes null, because JSON would drop the key.
 */
const answer = (result: unknown, code = 200, message = '') => ({ code, message, result: result ?? null })

async function run(path: string, method: string, ask: Omit<Ask, 'user' | 'params'>, user: User | undefined) {
  const found = routeOf(method, path)
  if (!found) {
    // `/lanyu_pc` stays in the name, since only `/lanyu` before a slash is cut.
    const name = `${method} ${path.replace(/^\/lanyu(?=\/)/, '')}`
    if (!unknownPaths.has(name)) console.error(`sandbox: nothing answers ${name}`)
    unknownPaths.add(name)
    return answer(null, 500, `未知接口：${name}`)
  }
  const { handler, open, sign, params } = found
  // The cast hides that `user` can be undefined, which only handlers of open routes get to see.
  const full = { ...ask, params, user: user as User }
  if (!open && !user) return answer(null, 401, '登录已过期，请重新登录')
  // `header` gives '' for a missing header, hence `||` between the two names.
  if (sign && sign(full) !== (ask.body.sign ?? (ask.header('Os-Sign') || ask.header('sign'))))
    return answer(null, 500, '签名错误')
  try {
    const result = await handler(full)
    if (result instanceof Response) return result
    return result instanceof Told ? answer(result.result, result.code, result.message) : answer(result)
  } catch (error) {
    if (error instanceof Refusal) return answer(null, error.code, error.message)
    console.error(`sandbox: ${method} ${path}`, error)
    return answer(null, 500, `${path}: ${String(error)}`)
  }
}

export const server = new Hono()

server.use(
  cors({
    origin: '*',
    allowHeaders: ['Content-Type', ...'Authentication Os-Type Os-Sign Domain sign marketId dealerId type'.split(' ')],
  }),
)

server.on(['GET', 'POST'], ['/lanyu/*', '/lanyu_pc/*'], async (context) => {
  const { req: request } = context
  const header = (name: string) => request.header(name) ?? ''
  const user = userOfToken(header('Authentication'))
  const { pathname } = new URL(request.url)
  const path = pathname.replace(/^\/lanyu(_pc)?/, '')
  const content = await contentOf(request)
  // No log holds a trade password.
  const secrets = ['paymentPassword', 'newPassWord'].filter((name) => content.body[name])
  // Only the journal gets the masked copy; the handler receives the real values.
  const masked = Object.fromEntries(secrets.map((name) => [name, '***']))
  const body = secrets.length ? { ...content.body, ...masked } : content.body
  // Nor who was looked at by a lender.
  const named = path.replace(/(ByUserIdCard\/.{3}).*/i, '$1***')
  calls.push({ method: request.method, path: named, body, user: user?.username ?? null })

  // An entry with nothing but a delay waits and then runs the real handler.
  const forced = takeForced(path)
  if (forced?.delay) await new Promise((resolve) => setTimeout(resolve, forced.delay))
  if (forced?.status) return context.text('', forced.status as 500)
  if (forced && (forced.code ?? forced.result) !== undefined)
    return context.json(answer(forced.result, forced.code, forced.message))

  const reply = await run(pathname, request.method, { ...content, header }, user)
  // The handler has already run, so its changes stay although the caller sees a 504.
  if (forced?.lost) return context.text('', 504)
  return reply instanceof Response ? reply : context.json(reply)
})

server.route('/host', host)
server.route('/sandbox-panel', panel)
