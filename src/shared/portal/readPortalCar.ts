import { getAutoHomeInfo, getNetAutoHomeInfo } from '@/api/autohome'
import { loading, toast } from '@/frame'
import { resultOf } from '@/server/request'

interface Place {
  marketId?: string | null
  carId?: string
}
/** A car as one channel of the outside car portal has it. Whoever gets nothing has been told why. */
export async function readPortalCar({ marketId, carId }: Place, channel: '1' | '2' = '1') {
  if (!marketId || !carId) return void toast('未获取到市场id')
  loading()
  return resultOf(await (channel === '1' ? getAutoHomeInfo : getNetAutoHomeInfo)(marketId, carId))
}
