import { carPages } from '@/config/carPages'
import { me } from '@/session/me'
import { currentPower, merchantSide } from '@/session/power'

type Id = string | number | null

export interface ShopLink {
  /** Path of the shop's web page, without a leading "/". */
  shareUrl?: string
  carId?: Id
  /** The market or merchant whose cars are shared. */
  userId?: Id
}

/** The address of a page of the public shop, as it is sent to customers. */
export function shopLink({ shareUrl = '', carId, userId }: ShopLink) {
  const query: Record<string, Id | undefined> = {}
  if (carId) query.id = carId
  // Staff of a market share as merchants do.
  if (userId) query[carId ? 'userId' : currentPower('market') ? 'marketId' : 'relationId'] = userId
  if (merchantSide()) query.mobile = me.mobile
  const parts = Object.entries(query).flatMap(([key, value]) => (value ? `${key}=${encodeURIComponent(value)}` : []))
  return carPages.shopHost + shareUrl + (parts.length ? `?${parts.join('&')}` : '')
}
