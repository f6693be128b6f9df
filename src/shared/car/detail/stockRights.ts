import type { Car } from '@/api/car'
import { carDetail } from '@/config/carDetail'
import { btnQx, fromMarket, marketSide, merchantSide, power, somePower } from '@/session/power'

/** Which steps the market of a car approves: "0" it does, "1" it does not. */
export interface AuditRules {
  isInExamine?: string
  isOutExamine?: string
  isShelfExamine?: string
}

const above = () => power('groupstaff')

/** Some markets leave their approvals to the merchants. */
export const merchantApproves = (car: Car) =>
  merchantSide() && carDetail.merchantApprovalMarkets.includes(car.marketId ?? '')
export const approvers = (car: Car) => fromMarket() || merchantApproves(car)

/** The car is in one of the stock states and, when they are given, in one of the approval states. */
export const stands = (car: Car, states: string, approvals?: string) =>
  states.includes(car.state) && (!approvals || (!!car.examineState && approvals.includes(car.examineState)))
export const isFrozen = (car: Car) => car.frozenStatus === '1'
/** It may not leave. A review of the payment stands in for this refusal. */
export const isHeld = (car: Car) => isFrozen(car) && car.isPaymentExamine !== '1'

export function mayEdit(car: Car) {
  if (above()) return true
  if (!btnQx('carAdmin:carInfo:editCar') || car.state === '2') return false
  const closed = merchantSide() ? '046' : marketSide() ? '4' : undefined
  return closed !== undefined && !(car.examineState && closed.includes(car.examineState))
}

/** May the user set the state directly? The people of some markets always may. */
export function maySetState(car: Car, freeMarkets: readonly string[]) {
  const inPaymentReview = car.isPaymentExamine === '1' && ['B', 'C', 'D'].includes(car.examineState ?? '')
  if (inPaymentReview || car.examineState === '9') return false
  if (above() || (marketSide() && freeMarkets.includes(car.marketId ?? ''))) return true
  return (merchantSide() || marketSide()) && btnQx('carAdmin:carInfo:stateCompile') && car.state !== '2'
}

// Where he may set it to. What the market approves, a merchant has to ask for.
export const mayReturnToStock = (car: Car) =>
  !isFrozen(car) && (above() || marketSide() || (merchantSide() && stands(car, '01')))
export function mayPutOnShelf(car: Car, { isShelfExamine }: AuditRules) {
  if (isFrozen(car)) return false
  if (above() || marketSide()) return true
  return isShelfExamine === '1' && (somePower('merchanstaff') || (merchantSide() && car.state === '0'))
}
export const mayTakeOut = (car: Car, { isOutExamine }: AuditRules) =>
  above() || marketSide() || (merchantSide() && isOutExamine === '1' && stands(car, '01'))
