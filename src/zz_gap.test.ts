import { readFileSync, readdirSync, writeFileSync } from 'node:fs'
import { test } from 'vitest'
import '#sandbox/server'
import { routeOf } from '#sandbox/serve'
test('gaps', () => {
  const out: string[] = []
  for (const f of readdirSync('src/api')) {
    const text = readFileSync('src/api/' + f, 'utf8')
    for (const m of text.matchAll(/\b(post|get)(?:<[^;]*?>)?\(\s*['`](\/[^'`]+)['`]/g)) {
      const [, method, path] = m
      const M = method!.toUpperCase()
      const ok = ['', '/a', '/a/b', '/a/b/c', '/a/b/c/d'].some((x) => routeOf(M, '/lanyu' + path + x))
      if (!ok) out.push(`${f} ${M} ${path}`)
    }
  }
  writeFileSync('/tmp/gaps.txt', out.join('\n'))
})
