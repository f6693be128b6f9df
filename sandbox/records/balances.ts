import { table } from '../tables'

/** What a member has paid in, and what was given to him, in yuan. */
interface Balance {
  memberId: string
  moneyChargeSurplus: number
  moneyGiveSurplus: number
}
const balances = table<Balance>('memberId', () => [])
export const balanceOf = (memberId: string) =>
  // Sums that binary numbers miss.
  balances.find(memberId) ?? balances.add({ memberId, moneyChargeSurplus: 3260.1, moneyGiveSurplus: 500.2 })
