import { post } from '@/server/request'

type Text = string | null | undefined

export interface WeizhenOrder {
  carId: string
  vin: string
  marketId: Text
  merchantId: Text
  testingCompany: Text
  /** The kind of inspection. */
  type: string
  brand: Text
  series: Text
  model: Text
  phone: Text
  address?: Text
  mile: string | number | null | undefined
  regDate: Text
}
const place = post<WeizhenOrder & { testSource: '0' }>('/weizhen/placeOrder')
export const weizhenPlaceOrder = (order: WeizhenOrder) => place({ ...order, type: order.type.trim(), testSource: '0' })
