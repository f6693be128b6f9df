import { secureStore } from '@/phone/secureStore'
import { storage } from '@/phone/storage'

/** An account that the sign-in page offers again. Its password lies in the phone's secure store, under the name. */
export interface RememberedAccount {
  /** As typed at sign-in. */
  name: string
  showPassword: string
}
/** Earlier versions kept the password in the entry. */
type Stored = RememberedAccount & { password?: string }

const KEY = 'oldUserAccount'
const stored = () => storage.get<Stored[]>(KEY) ?? []

/** Newest first. */
export const rememberedAccounts = (): RememberedAccount[] =>
  stored().map(({ name, showPassword }) => ({ name, showPassword }))

/** Nothing when the phone's safe place has lost it or fails: its owner types it again. */
export async function rememberedPassword(name: string): Promise<string | undefined> {
  return stored().find((entry) => entry.name === name)?.password ?? secureStore.get(name).catch(() => undefined)
}

async function write(entries: Stored[]) {
  for (const { name, password } of entries) if (password) await secureStore.set(name, password).catch(console.error)
  storage.set(
    KEY,
    entries.map(({ name, showPassword }) => ({ name, showPassword })),
  )
}

/** Adds an account, or changes the password of one. */
export function rememberAccount(name: string, password: string) {
  const entries = stored()
  const known = entries.find((entry) => entry.name === name)
  if (known) known.password = password
  else entries.unshift({ name, showPassword: '***', password })
  return write(entries)
}

export async function forgetAccount(name: string) {
  await write(stored().filter((entry) => entry.name !== name))
  await secureStore.remove(name)
}
