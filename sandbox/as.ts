import { accountsOf, tokenOf } from './records/users'
import { server } from './server'

/** For tests: what the server answers. */
export async function request(path: string, body: object | null, token = '') {
  const headers = { Authentication: token, 'Content-Type': 'application/json' }
  const response = await server.request(
    path,
    body ? { method: 'POST', headers, body: JSON.stringify(body) } : { headers },
  )
  return response.json()
}

/** A call with a body, or a GET without one, by the user of that name. */
export function as(username: string, path: string, body: object | null = null) {
  const [user] = accountsOf(username)
  return request(`/lanyu${path}`, body, user && tokenOf(user))
}
