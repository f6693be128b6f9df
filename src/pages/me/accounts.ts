import { type MarketEntry, sLoginInfo } from '@/api/signIn'
import { storage } from '@/phone/storage'
import { loginSign } from '@/server/signs'

/** All accounts of the person who is signed in. */
export function myAccounts() {
  const username = storage.get<string>('mobile') ?? ''
  return sLoginInfo({ username, sign: loginSign(username) })
}

/**
 * The present account first. Two of a person's accounts may belong to one market, so the market tells them apart only
 * where the user is not among them.
 */
export function presentFirst(accounts: readonly MarketEntry[]) {
  const [userId, marketId] = [storage.get('userId'), storage.get('marketId')]
  const present =
    accounts.find((account) => account.userId === userId) ??
    [...accounts].reverse().find((account) => account.marketId && account.marketId === marketId)
  return present ? [present, ...accounts.filter((account) => account !== present)] : [...accounts]
}
