import { post } from '@/server/request'

interface ParkedCar {
  marketId: string
  currentPlateNumber: string
}
/** What a car would pay now; another code when it has not driven in. */
export const collectPlate = post<ParkedCar, { enterDate: string; parkFee: string | number }>('/payment/collectPlate')

export interface UnpaidStay {
  inTime?: string | null
  amount: string | number
}
/** Code 200: nothing keeps the car from the stock, though a fee may be shown. Otherwise it is owed. */
export const unpaidBlockEntry = post<ParkedCar, UnpaidStay | null>('/payment/unpaidBlockEntry')
