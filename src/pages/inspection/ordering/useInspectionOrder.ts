import type { Car } from '@/api/car'
import { useOnce } from '@/composables/useOnce'
import { ask, goBack, toast, useOnTop } from '@/frame'
import { getCarInfos } from '@/shared/car/carInfo'
import { type MemberPart, orderInspection, takesOrders, tracedBy } from '@/shared/inspection/orders'

interface InspectionWish {
  company: string
  kind: string | null | undefined
  /** As the question names it. */
  name: string | null | undefined
  member?: (car: Car) => MemberPart
}

/** Asks, orders, and goes back to the car once the order is placed. */
export function useInspectionOrder(carId: string, isOffered = takesOrders) {
  const isSeen = useOnTop()
  const once = useOnce()
  return async ({ company, kind, name, member }: InspectionWish) => {
    if (!kind) return toast('暂无此检测')
    let placed = false
    await ask({
      text: `是否申请${name ?? ''}`,
      async act() {
        if (!isOffered(company)) return toast('暂无此检测')
        const car = await getCarInfos(carId)
        const more = car && member?.(car)
        const call = async () => orderInspection(company, car!, kind, more)
        const reply = car && (await once(() => tracedBy(car.vin, more?.createBy))(call))
        if (reply) toast(reply.message)
        placed = reply?.code === 200
      },
    })
    if (placed && isSeen()) await goBack()
  }
}
