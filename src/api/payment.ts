import { post } from '@/server/request'

interface ParkedCar {
  marketId: string
  currentPlateNumber: string
}
export interface Stay {
  enterDate: string
  parkFee: string | number
}
/** What a car would pay now; another code when it has not driven in. */
export const collectPlate = post<ParkedCar, Stay>('/payment/collectPlate')
/** The same for a car without a plate, by the code it was given at the gate. */
export const collectNoPlate = post<{ marketId: string; openId: string }, Stay>('/payment/collectNoPlate')

export interface UnpaidStay {
  inTime?: string | null
  amount: string | number
}
/** Code 200: nothing keeps the car from the stock, though a fee may be shown. Otherwise it is owed. */
export const unpaidBlockEntry = post<ParkedCar, UnpaidStay | null>('/payment/unpaidBlockEntry')
