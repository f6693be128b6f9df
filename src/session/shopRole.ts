import { currentPower, marketSide, merchantSide, ROLES, somePower } from './power'

/** Whose shop a user shares. Records, visits and logs each have a code of their own for it. */
export interface ShopRole {
  role: '0' | '1' | '2' | '3'
  wechatType: string | null
  operationRole: string
  roleType: string | null
}
const PLATFORM: ShopRole = { role: '0', wechatType: null, operationRole: '3', roleType: null }
const GROUP: ShopRole = { role: '1', wechatType: '0', operationRole: '3', roleType: null }
const MARKET: ShopRole = { role: '2', wechatType: '1', operationRole: '1', roleType: '0' }
const MERCHANT: ShopRole = { role: '3', wechatType: '2', operationRole: '2', roleType: '1' }

/** Nothing for those who have no shop: inspectors, agencies, major customers. */
export function shopRole(): ShopRole | undefined {
  if (currentPower('admine')) return PLATFORM
  if (somePower(ROLES.group)) return GROUP
  if (marketSide()) return MARKET
  if (merchantSide()) return MERCHANT
}
