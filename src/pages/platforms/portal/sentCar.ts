import { type PortalCar, selectAutoHomeCarByMany } from '@/api/autohome'
import { toast } from '@/frame'

import type { Channel } from './portal'

interface Place {
  marketId?: string | null
  merchantId?: string | null
  carId?: string
}
/** A car's record on one channel: null when it was never sent there, undefined when that cannot be learned. */
export async function sentCar({ marketId, merchantId, carId }: Place, car: PortalCar, channel: Channel) {
  const reply = await selectAutoHomeCarByMany({
    marketId,
    merchantId,
    relationId: merchantId,
    brandName: (car.brandName as string) || null,
    seriesName: (car.seriesName as string) || null,
    autoHomeTypeId: channel,
    pageNum: 1,
    pageSize: 100,
  })
  return reply?.code === 200 ? (reply.result?.list.find((one) => one.carId === carId) ?? null) : undefined
}
/** As long as the portal looks at a car it takes nothing for it. True: the user has been told. */
export async function isInReview(...about: Parameters<typeof sentCar>) {
  const isIn = (await sentCar(...about))?.autoHomeState === '3'
  if (isIn) toast('之家正在审核该车辆，请稍后再试')
  return isIn
}
/** What a step at the portal changes: where the car stands there, and how far its review is. */
export async function portalTrace(...about: Parameters<typeof sentCar>) {
  const sent = await sentCar(...about)
  return sent && `${sent.autoHomeState} ${sent.reviewedStatus}`
}
