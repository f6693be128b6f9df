import { build } from 'vite'

export default async function buildApp() {
  await build({ mode: 'sandbox', logLevel: 'warn', build: { outDir: 'dist-sandbox', emptyOutDir: true } })
}
