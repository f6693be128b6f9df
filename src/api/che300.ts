import { post } from '@/server/request'

type Text = string | null | undefined
/** In ten thousand yuan. */
type Amount = number | string | null | undefined

/** Code 201 brings a price, any other none. */
export const getCarPriceByVIN = post<
  { vin: Text; marketId: Text },
  { good_price?: Amount; model_price?: Amount } | null
>('/che300/getCarPriceByVIN')

export interface ValuedModel {
  series_name?: Text
  model_name?: Text
  model_price?: Amount
  eval_result?: { eval_price?: { dealer_buy_price?: Amount } | null } | null
}
/** The models that a car of this month may be. */
export const getUsedCarInfoPrice = post<
  { regDate: string | null; mile: Amount; vin: Text; marketId: Text },
  ValuedModel[] | null
>('/che300/getUsedCarInfoPrice')
