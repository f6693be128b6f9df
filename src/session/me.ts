import { storage } from '@/phone/storage'

import { getStorageByKeySync } from './storedValues'

const id = (key: string) => storage.get<string>(key) || null
const name = (key: string) => getStorageByKeySync(key) || null

/**
 * Who is signed in and where he works. Null stands for what he has not: a market's people have no merchant,
 * administrators and groups no market. His roles are asked for in `power.ts`, his rights and flags too.
 */
export const me = {
  get userId() {
    return id('userId')
  },
  get username() {
    return id('username')
  },
  get mobile() {
    return id('mobile')
  },
  get roleId() {
    return id('roleId')
  },
  get cliqueId() {
    return id('cliqueId')
  },
  get cliqueName() {
    return name('cliqueName')
  },
  get marketId() {
    return id('marketId')
  },
  get marketName() {
    return name('marketName')
  },
  get merchantId() {
    return id('merchantId')
  },
  get merchantName() {
    return name('merchantName')
  },
  get agencyId() {
    return id('agencyId')
  },
  get agencyName() {
    return name('agencyName')
  },
  /** The merchant's last rating by month, and by quarter. */
  get monthGrade() {
    return id('monthGrade')
  },
  get quarterGrade() {
    return id('quarterGrade')
  },
}
