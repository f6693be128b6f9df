import { dice } from '../make'
import { cars } from '../records/cars'
import { knownOf } from '../records/valuations'
import { serve } from '../serve'

serve('/jzg', {
  'POST jzgValuationCard': ({ body }) => {
    const car = cars.rows.find(({ vin }) => vin === body.vin)
    const mid = car?.onlinePriceCents ?? dice(String(body.vin)).number(6, 30, 2)
    const band = (part: number) => {
      const price = (share: number) => Number((mid * part * share).toFixed(2))
      return { low: price(0.95), mid: price(1), up: price(1.05) }
    }
    const grades = (part: number) => ({ a: band(part * 1.04), b: band(part), c: band(part * 0.95) })
    return { c2BPrices: grades(0.92), b2CPrices: grades(1) }
  },
  'POST getJzgPrice': ({ body }) => {
    const { jzg } = knownOf(body.vin)
    const car = cars.rows.find(({ vin }) => vin === body.vin)
    return jzg === undefined ? null : { b2CPrices: { c: { low: jzg } }, ncmsrp: car?.newCarGuidePriceCents }
  },
})
