import { newId, now } from '../make'
import { table } from '../tables'
import type { User } from './users'

/** What was done to a car, and by whom. */
export interface LogLine {
  id: string
  carId: string
  operationBy: string
  operationTypeName: string
  operationDate: string
  operationLastDate: string
  remark: string | null
  remarksInfo: string | null
  merchantAbbr: string | null
  merchantName: string | null
  newLicensePlate: string | null
  oldLicensePlate: string | null
  rFid: string | null
  operationUrl: string | null
}

export const carLog = table<LogLine>('id', () => [])

export const logged = (user: User, carId: string, operationTypeName: string, more: Partial<LogLine> = {}) =>
  carLog.add({
    id: newId(),
    carId,
    operationBy: user.realName,
    operationTypeName,
    operationDate: now(),
    operationLastDate: now(),
    remark: null,
    remarksInfo: null,
    merchantAbbr: null,
    merchantName: null,
    newLicensePlate: null,
    oldLicensePlate: null,
    rFid: null,
    operationUrl: null,
    ...more,
  })
