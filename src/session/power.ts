import { config, type RoleCode } from '@/config'
import { storage } from '@/phone/storage'

import { me } from './me'

export type { RoleCode }

const role = () => storage.get<RoleCode>('qx')

// Lists ask once per row and button: a record of some 250 keys is parsed only when it has changed.
const parsed = new Map<string, { text: string | null; keys?: Record<string, boolean> }>()
function holds(name: string, key: string) {
  const text = storage.text(name)
  let record = parsed.get(name)
  if (record?.text !== text) parsed.set(name, (record = { text, keys: storage.get(name) }))
  return record?.keys?.[key] === true
}

/** Entry permission: the user may open an area or menu. */
export const qx = (key: string) => holds('entryPermission', key)
/** Button permission: the user may do a single action. */
export const btnQx = (key: string) => holds('levels', key)

export const currentPower = (code: RoleCode) => role() === code
/** One of several roles, given as a list or one by one. */
export const somePower = (...codes: (RoleCode | readonly RoleCode[])[]) => codes.flat().includes(role() as RoleCode)

/** Who works where, the manager first. */
export const ROLES = {
  group: ['group', 'groupstaff'],
  market: ['market', 'marketstaff'],
  merchant: ['merchan', 'merchanstaff'],
  agency: ['agency', 'agencystaff'],
  vip: ['vip', 'vipstaff'],
} as const satisfies Record<string, readonly RoleCode[]>
export const marketSide = () => somePower(ROLES.market)
export const merchantSide = () => somePower(ROLES.merchant)
export const agencySide = () => somePower(ROLES.agency)
/** Agencies and major customers have nothing to do with the balances of merchants. */
export const spendsBalances = () => !somePower(ROLES.agency, ROLES.vip)
/** Administrators and groups, who choose among markets. */
export const aboveMarkets = () => somePower('admine', ROLES.group)

const rank = (code: RoleCode | undefined) => (code && config.powerPriority[code]) ?? NaN
/** The user ranks above the role. */
export const power = (code: RoleCode) => rank(role()) > rank(code)
/** The user has the role, or one of its rank or above. */
export const powerFrom = (code: RoleCode) => rank(role()) >= rank(code)

/** The market's people and those above them. */
export const fromMarket = () => power('inspector')
/** With the merchants: those whose cars and visitors come and go. */
export const movers = () => merchantSide() || fromMarket()

/** The administrator of one market's role who looks after all markets. */
export const isTuAdmin = () => {
  const { marketId, roleId } = config.slimAdministrator
  return !!roleId && me.marketId === marketId && me.roleId === roleId
}
/** The given market, else the user's own. */
export const getMarketIdGlo = (marketId?: string | null) => marketId || me.marketId || ''

/** The market and the merchant or agency that the user is bound to, for the start of a query. Null: free to choose. */
export const scope = () => ({
  marketId: power('market') ? null : me.marketId,
  merchantId: merchantSide() ? me.merchantId : null,
  agencyId: agencySide() ? me.agencyId : null,
})
