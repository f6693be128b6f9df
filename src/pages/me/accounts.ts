import { type MarketEntry, sLoginInfo } from '@/api/signIn'
import { loginSign } from '@/server/signs'
import { me } from '@/session/me'

/** All accounts of the person who is signed in. */
export function myAccounts() {
  const username = me.mobile ?? ''
  return sLoginInfo({ username, sign: loginSign(username) })
}

/**
 * The present account first. Two of a person's accounts may belong to one market, so the market tells them apart only
 * where the user is not among them.
 */
export function presentFirst(accounts: readonly MarketEntry[]) {
  const [userId, marketId] = [me.userId, me.marketId]
  const present =
    accounts.find((account) => account.userId === userId) ??
    [...accounts].reverse().find((account) => account.marketId && account.marketId === marketId)
  return present ? [present, ...accounts.filter((account) => account !== present)] : [...accounts]
}
