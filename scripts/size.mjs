// After a release build: prints what the first load weighs, and refuses a build that is too heavy or holds the sandbox.
import { globSync, readFileSync, rmSync } from 'node:fs'
import { gzipSync } from 'node:zlib'

const LIMIT = 100
const FIRST = /^index.html$|start\/SplashPage|signIn\/SignIn\./
const SANDBOX = /Market123|sandbox-panel|phonePanel|IMG_0001/

const parts = JSON.parse(readFileSync('dist/.vite/manifest.json', 'utf8'))
rmSync('dist/.vite', { recursive: true })

const files = new Set(['index.html'])
function add(name) {
  const part = parts[name]
  if (files.has(part.file)) return
  for (const file of [part.file, ...(part.css ?? [])]) files.add(file)
  part.imports?.forEach(add)
}
Object.keys(parts)
  .filter((name) => FIRST.test(name))
  .forEach(add)

let total = 0
for (const file of files) {
  const size = gzipSync(readFileSync(`dist/${file}`)).length / 1024
  total += size
  console.log(`${size.toFixed(1).padStart(7)} KB  ${file}`)
}
console.log(`${total.toFixed(1).padStart(7)} KB  of ${LIMIT}, gzip: splash and sign-in page`)
if (total > LIMIT) throw new Error('The first load is too heavy.')

const found = globSync('dist/**/*.{js,html,css}').filter((file) => SANDBOX.test(readFileSync(file, 'utf8')))
if (found.length) throw new Error(`Sandbox code in ${found.join(', ')}`)
