import { storage } from '@/phone/storage'

/** Names are kept as JSON texts, ids and the role as they are: an id read here is null. */
export function getStorageByKeySync<T = string>(key: string): T | null {
  const value = storage.get(key)
  if (typeof value !== 'string') return (value ?? null) as T | null
  try {
    return JSON.parse(value) as T | null
  } catch {
    return null
  }
}

export function setStorageByKeySync(key: string, value: unknown) {
  try {
    storage.set(key, JSON.stringify(value ?? null))
  } catch {
    console.error('error 存储失败')
  }
}
