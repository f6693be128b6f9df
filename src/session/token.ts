import { config } from '@/config'
import { storage } from '@/phone/storage'

/** The session token; empty without a session. */
export const token = () => storage.get<string>('token') ?? ''

/** Ends the session on this phone. Remembered accounts and the settings of the start page stay. */
export const delectAllLocal = () => config.localStorageBlackList.forEach((key) => storage.remove(key))
