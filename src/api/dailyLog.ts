import { post } from '@/server/request'

type Text = string | null | undefined

/** One thing that was done to a car. */
export interface CarLogLine {
  operationBy?: Text
  operationTypeName?: Text
  operationDate?: Text
  operationLastDate?: Text
  /** Why it was frozen. */
  remark?: Text
  remarksInfo?: Text
  /** The new owner and the former one. */
  merchantAbbr?: Text
  merchantName?: Text
  newLicensePlate?: Text
  oldLicensePlate?: Text
  rFid?: Text
  operationUrl?: Text
}
const lines = post<{ generalParam: string; operationType: 7 }, CarLogLine[] | null>('/dailyLog/dailyLogMany')
export const dailyLogMany = (carId: string) => lines({ generalParam: carId, operationType: 7 })
