import { native } from './native'

// A browser has no safe place: what is kept here ends with the page.
const memory = new Map<string, string>()

/** Texts that nobody but this app may read, such as remembered passwords. Never empty this by emptying `storage` alone. */
export const secureStore = {
  async get(key: string): Promise<string | undefined> {
    if (!native) return memory.get(key)
    const { SecureStorage } = await import('@aparajita/capacitor-secure-storage')
    return (await SecureStorage.getItem(key)) ?? undefined
  },
  async set(key: string, text: string) {
    if (!native) return void memory.set(key, text)
    const { SecureStorage } = await import('@aparajita/capacitor-secure-storage')
    await SecureStorage.setItem(key, text)
  },
  async remove(key: string) {
    if (!native) return void memory.delete(key)
    const { SecureStorage } = await import('@aparajita/capacitor-secure-storage')
    await SecureStorage.removeItem(key)
  },
  async clear() {
    if (!native) return memory.clear()
    const { SecureStorage } = await import('@aparajita/capacitor-secure-storage')
    await SecureStorage.clear()
  },
}
