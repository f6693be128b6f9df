import { getAutoHomeInfo, getNetAutoHomeInfo } from '@/api/autohome'
import { loading, toast } from '@/frame'

interface Place {
  marketId?: string | null
  carId?: string
}
/** A car as one channel of the outside car portal has it. */
export async function readPortalCar({ marketId, carId }: Place, channel: '1' | '2' = '1') {
  if (!marketId || !carId) return void toast('未获取到市场id')
  loading()
  return (channel === '1' ? getAutoHomeInfo : getNetAutoHomeInfo)(marketId, carId)
}
