export type QueryValue = string | number | boolean | null | undefined | object
export type Query = Record<string, QueryValue>

/** Query text of an address. Records travel as JSON; what is absent is left out. */
export function encodeQuery(query: Query): string {
  return Object.entries(query)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(
      ([key, value]) =>
        `${key}=${encodeURIComponent(typeof value === 'object' ? JSON.stringify(value) : String(value))}`,
    )
    .join('&')
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

function decodeValue(text: string): string | object {
  const value = decode(text)
  if (!/^[{[]/.test(value)) return value
  try {
    return JSON.parse(value)
  } catch {
    return value
  }
}

/** Splits a route text at the first "?" and each parameter at its first "=". "null" counts as absent. */
export function splitRoute(text: string): { route: string; query: Record<string, string | object> } {
  const [, route = '', search = ''] = /^([^?]*)\??(.*)$/s.exec(text) ?? []
  const query: Record<string, string | object> = {}
  for (const part of search.split('&')) {
    const [, key, value = ''] = /^([^=]*)=?(.*)$/s.exec(part) ?? []
    if (key && value !== 'null' && value !== 'undefined') query[key] = decodeValue(value)
  }
  return { route, query }
}
