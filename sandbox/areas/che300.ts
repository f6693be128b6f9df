import { cars } from '../records/cars'
import { knownOf } from '../records/valuations'
import { refuse, serve, told } from '../serve'

serve('/che300', {
  'POST getCarPriceByVIN': ({ body }) => {
    const { byVin } = knownOf(body.vin)
    if (byVin === undefined) return told('未查询到估价')
    const car = cars.rows.find(({ vin }) => vin === body.vin)
    // A price comes under a code of its own.
    return told('成功', { good_price: byVin, model_price: car?.newCarGuidePriceCents }, 201)
  },
  'POST getUsedCarInfoPrice': ({ body }) => {
    const { models = [], refusal } = knownOf(body.vin)
    if (refusal) refuse(refusal)
    const car = cars.rows.find(({ vin }) => vin === body.vin)
    return models.map((price, index) => ({
      series_name: car?.seriesName,
      model_name: `${car?.styleName}${['', ' 四驱', ' 进取型'][index] ?? ''}`,
      model_price: car?.newCarGuidePriceCents,
      eval_result: { eval_price: { dealer_buy_price: price } },
    }))
  },
})
