import { getCarPriceByVIN, getUsedCarInfoPrice } from '@/api/che300'
import { getJzgPrice } from '@/api/jzg'
import { verifyFunc } from '@/common/checks'
import { dateStr2Month } from '@/common/dates'
import { carNameFun } from '@/shared/car/carRules'

type Text = string | null | undefined
/** In ten thousand yuan. */
type Amount = number | string | null | undefined

export interface Valuable {
  vin?: Text
  seriesName?: Text
  styleName?: Text
  styleId?: Text
  licensedAt?: Text
  mileage?: Amount
}
/** What a platform would give for the car, as one of its models. */
export interface Offer {
  name: string
  price: Amount
  newPrice: Amount
}
interface Answer {
  offers: Offer[]
  /** Why there is none, in the platform's words. */
  message?: string
}

const priced = (offers: Offer[]): Answer => ({ offers: offers.filter(({ price }) => !verifyFunc(price)) })

/** 车300 knows the car by its VIN, or else the models that it may be by its month of registration. */
export async function ask300(car: Valuable, marketId: Text): Promise<Answer> {
  const { vin, licensedAt, mileage } = car
  if (!vin) return { offers: [] }
  const byVin = await getCarPriceByVIN({ vin, marketId })
  if (!byVin) return { offers: [] }
  if (byVin.code === 201)
    return priced([{ name: carNameFun(car), price: byVin.result?.good_price, newPrice: byVin.result?.model_price }])
  if (!licensedAt || verifyFunc(mileage)) return { offers: [] }
  const reply = await getUsedCarInfoPrice({ regDate: dateStr2Month(licensedAt), mile: mileage, vin, marketId })
  if (reply?.code !== 200) return { offers: [], message: reply?.message }
  return priced(
    (reply.result ?? []).map(({ series_name, model_name, model_price, eval_result }) => ({
      name: `${series_name ?? ''} ${model_name ?? ''}`,
      price: eval_result?.eval_price?.dealer_buy_price,
      newPrice: model_price,
    })),
  )
}

/** 精真估 gives one price or none. */
export async function askJzg(car: Valuable, marketId: Text): Promise<Answer> {
  const { vin, licensedAt, mileage, styleId } = car
  if (!vin || !licensedAt || verifyFunc(mileage)) return { offers: [] }
  const reply = await getJzgPrice({ regDate: licensedAt, mile: mileage, vin, marketId, styleId })
  if (reply?.code !== 200) return { offers: [], message: reply?.message }
  return priced([{ name: carNameFun(car), price: reply.result?.b2CPrices?.c?.low, newPrice: reply.result?.ncmsrp }])
}
