import type { Car } from '@/api/car'
import { type State } from '@/common/codes'
import { btnQx } from '@/session/power'

/** From this merchant to another; "2" is the way here. */
export const OUT = '1'
export const MOVE_STATES: Record<string, State> = {
  0: { label: '待审核', tone: 'waiting' },
  1: { label: '已审核', tone: 'done' },
}

/** The receiving merchant approves. */
export const mayApprove = (car: Car, direction?: string | null) =>
  car.carTransferStatus === '0' && direction === '2' && btnQx('moveListApply:audit')
