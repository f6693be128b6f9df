import { carGetParkingLotApi, carGetParkingLotApiByAreaId, getIndicatorsLot } from '@/api/carEntry'
import { loading, toast } from '@/frame'
import type { Reply } from '@/server/request'

/** Before a car is entered: true, false, or nothing when no answer came. */
async function mayEnter(check: Promise<Reply | undefined>, refusal?: string) {
  loading()
  const reply = await check
  if (!reply) return
  const passed = reply.code === 200
  const text = passed ? reply.message : (refusal ?? reply.message)
  if (text) toast(text)
  return passed
}
const NO_SPACE = '当前车位数已满，不能进行录车操作'

export const carGetParkingLot = (merchantId: string) => mayEnter(carGetParkingLotApi(merchantId), NO_SPACE)

export async function carGetParkingLotByAreaId(
  marketId?: string | null,
  merchantId?: string | null,
  areaId?: string | null,
) {
  if (!marketId || !merchantId || !areaId) return
  return mayEnter(carGetParkingLotApiByAreaId(marketId, merchantId, areaId), NO_SPACE)
}

export const getIndicatorsLots = (merchantId: string) => mayEnter(getIndicatorsLot(merchantId))
