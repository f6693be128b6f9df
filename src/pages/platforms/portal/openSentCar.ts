import type { SentCar } from '@/api/autohome'
import { goWindow } from '@/frame'

/** Opens the detail of a car at the portal with what its list knows. */
export const openSentCar = (car: SentCar) =>
  goWindow('/pages/autohome/autohomeInfo', {
    id: car.carId,
    reviewedStatus: car.reviewedStatus,
    typeId: car.autoHomeTypeId,
    autoHomeId: car.autoHomeId,
    autohomeReason: car.autoHomeReason,
  })
