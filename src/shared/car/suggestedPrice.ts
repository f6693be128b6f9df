import type { Car } from '@/api/car'
import { jzgValuationCard } from '@/api/jzg'
import { verifyFunc } from '@/common/checks'

/** What an outside service holds the car to be worth; nothing when it cannot tell, and nobody is bothered with that. */
export async function suggestedPrice(car: Car, regDate = car.licensedAt) {
  const { mileage, vin, marketId, styleId } = car
  if ([regDate, mileage, vin, marketId, styleId].some(verifyFunc)) return
  const reply = await jzgValuationCard({
    regDate: regDate!,
    mile: mileage!,
    vin,
    marketId: marketId!,
    modelId: styleId!,
  })
  return reply?.code === 200 ? (reply.result ?? undefined) : undefined
}

/** The date from which a car counts its age, by its kind. */
export function ageDate({ isCarType, licensedAt, manufactureDate }: Car) {
  return { 0: manufactureDate, 1: licensedAt, 2: licensedAt || manufactureDate }[isCarType ?? ''] ?? null
}
