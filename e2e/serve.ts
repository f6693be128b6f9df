import { build } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    address: string
  }
}

/** Builds the app and serves it with its sandbox server, both at one address. */
export default async function serve({ provide }: TestProject) {
  await build({ mode: 'sandbox', logLevel: 'warn', build: { outDir: 'dist-sandbox', emptyOutDir: true } })
  Object.assign(process.env, { PORT: '0' })
  const { running } = await import('../sandbox/start.ts')
  if (!running.listening) await new Promise((resolve) => running.once('listening', resolve))
  provide('address', `http://localhost:${(running.address() as { port: number }).port}`)
  return () => void running.close()
}
