import { verifyExistenceVin } from '@/api/carEntry'

import type { CarRecord } from './carRecord'

/** Whether a car stands in the stock of its market: what its entry changes. Nothing when that cannot be learned. */
export async function isInStock({ vin, marketId }: Pick<CarRecord, 'vin' | 'marketId'>) {
  const reply = await verifyExistenceVin({ newVin: vin ?? '', marketId })
  return reply && reply.code !== 200
}
