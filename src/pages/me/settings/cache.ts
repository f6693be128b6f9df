import { fileSize, removeFile } from '@/phone/files'
import { secureStore } from '@/phone/secureStore'
import { storage } from '@/phone/storage'

const savedFiles = () => storage.get<string[]>('files') ?? []

/** Each unit is worked out from the rounded value of the one below. */
export function sizeText(bytes: number) {
  const unit = (value: number) => Number((value / 1024).toFixed(2))
  const kilo = unit(bytes)
  const mega = unit(kilo)
  const giga = unit(mega)
  if (giga > 1) return `${giga.toFixed(2)}G`
  if (mega > 1) return `${mega.toFixed(2)}M`
  return kilo > 1 ? `${kilo.toFixed(2)}kb` : `${bytes}b`
}

export async function cacheSize() {
  const sizes = await Promise.all(savedFiles().map((path) => fileSize(path).catch(() => 0)))
  return sizes.reduce((sum, size) => sum + size, storage.size())
}

/** Fetched when the app starts, and missing until the next start without this. */
const OF_THE_START = ['cid', 'province-city']

/** Empties everything that the app keeps on the phone, remembered passwords among it. */
export async function clearCache() {
  await Promise.all(savedFiles().map((path) => removeFile(path).catch(() => {})))
  const kept = OF_THE_START.map((key) => [key, storage.get(key)] as const)
  storage.clear()
  for (const [key, value] of kept) if (value !== undefined) storage.set(key, value)
  await secureStore.clear().catch(console.error)
}
