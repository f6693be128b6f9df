// Installs the packages of the lock file when they are missing or older than it.
import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'

const done = 'node_modules/.package-lock.json'
if (!existsSync(done) || statSync(done).mtimeMs < statSync('package-lock.json').mtimeMs) {
  console.log('Installing packages (once, about a minute) ...')
  execSync('npm ci --loglevel=error', { stdio: 'inherit' })
}
