import { type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** One payment that the buyer of a car is asked for. */
export interface Collection {
  id: string
  createdAt?: Text
  status?: Text
  /** "0" a bank transfer, "1" a card terminal. */
  payType?: Text
  payNo?: Text
  /** In fen. */
  amount?: number | null
  recvBankAcctName?: Text
  largePaymentNo?: Text
  expiredAt?: Text
}
/** Those of one sale. */
export const getPayCarByMany = post<PageAsk & { orderId: string }, Paged<Collection> | null>('/payCar/getPayCarByMany')
export const getPayCarById = post<{ id: string }, Collection | null>('/payCar/getPayCarById')
