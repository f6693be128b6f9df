import { post } from '@/server/request'

interface Offer {
  marketId?: string | null
  merchantId?: string | null
  ids: string[]
}
/** Offers cars on the outside second-hand market. */
export const addXianYuCar = post<Offer>('/xianyu/addXianYuCar')
/** Takes an offer back; the id is that of the offer. */
export const downShelfXianYu = post<{ id?: string | null }>('/xianyu/downShelfXianYu')
