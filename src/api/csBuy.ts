import type { Car } from '@/api/car'
import { type PageAsk, type Paged, post } from '@/server/request'

/** A purchase of the online ledger, by an older name. The price stands in yuan. */
export type TradeCar = Car & { carId?: string | null; buyPrice?: number | string | null; carStatus?: string | null }
/** Purchases whose cars wait to be sold. */
export const buyCarsByMany = post<PageAsk & { orderNum?: string | null }, Paged<TradeCar> | null>(
  '/csBuy/buyCarsByMany',
)
