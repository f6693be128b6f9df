import type { ShopCar, UserCard } from '@/api/csCar'
import { layer } from '@/frame'

/** What a customer asks about: one car, or a merchant's shop. */
export type Consulted = { car: ShopCar } | { shop: UserCard }

/** Takes down who wants to know more; the shop then calls. */
export async function consult(about: Consulted) {
  const { default: ConsultCar } = await import('./ConsultCar.vue')
  await layer(ConsultCar, { about })
}
