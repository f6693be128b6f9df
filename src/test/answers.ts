import { vi } from 'vitest'

/**
 * Stands in for the server: answers by the start of the path, and has none for a path that is not listed.
 * Gives the paths that are asked from now on.
 */
export function answerWith(answers: Record<string, object>) {
  const asked: string[] = []
  vi.stubGlobal('fetch', async (address: string) => {
    const path = String(address).replace('/lanyu', '')
    asked.push(path)
    const key = Object.keys(answers).find((name) => path.startsWith(name))
    return key ? new Response(JSON.stringify(answers[key])) : new Response('', { status: 500 })
  })
  return asked
}
