import { storage } from '@/phone/storage'
import { me } from '@/session/me'

export const KEY_HISTORY = 'key-history'
export const KEY_HISTORY_CAR = 'key-history-car'
export const KEY_HISTORY_GATE = 'key-history-gate'
export const KEY_HISTORY_VIN_FULL = 'key-history-vin-full'

type Histories = Record<string, string[]>
const LONGEST = 8

const mine = () => me.userId ?? ''
const write = (terms: string[], key: string) => storage.set(key, { ...storage.get<Histories>(key), [mine()]: terms })

/** What a user searched for, newest first. */
export const getStoreHistorysByUid = (userId: string | null | undefined, key: string) =>
  storage.get<Histories>(key)?.[userId ?? ''] ?? []

/** Puts a term first among those of the signed-in user. */
export function setStoreHistorys(term: string, key: string) {
  if (!term) return
  const others = getStoreHistorysByUid(mine(), key).filter((known) => known !== term)
  write([term, ...others].slice(0, LONGEST), key)
}

export const clearStoreHistorys = (key: string) => write([], key)
