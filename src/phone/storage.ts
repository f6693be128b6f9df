/** Key-value storage that survives restarts, read and written at once. */
export const storage = {
  get<T = unknown>(key: string): T | undefined {
    const text = localStorage.getItem(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  },
  set(key: string, value: unknown) {
    localStorage.setItem(key, JSON.stringify(value ?? null))
  },
  remove(key: string) {
    localStorage.removeItem(key)
  },
}
