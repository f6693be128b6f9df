import { daysAgo, dice, hexId } from '../make'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { markets } from './markets'
import { merchantsOf } from './merchants'

type Taken = 'marketId' | 'merchantId' | 'merchantName' | 'brandName' | 'seriesName' | 'styleName'
/** A car that the outside dealer tool has passed on. */
export interface ToolCar extends Pick<Car, Taken | 'licensedAt' | 'mileage' | 'onlinePriceCents' | 'vin'> {
  id: string
  fengcheCarId: string
  /** "0" until somebody has handled it. */
  state: string
  createTime: string
  carImgUrl: string
}

/** Some of the first merchant of each market, much like those that he has already. */
export const toolCars = table<ToolCar>('id', () =>
  markets.rows.flatMap(({ marketId }) =>
    cars.rows
      .filter(({ merchantId }) => merchantId === merchantsOf(marketId)[0]?.merchantId)
      .slice(0, 6)
      .map((car, index) => {
        const id = hexId('tool car', car.id)
        const { marketId, merchantId, merchantName, brandName, seriesName, styleName } = car
        return {
          id,
          ...{ marketId, merchantId, merchantName, brandName, seriesName, styleName },
          ...{ licensedAt: car.licensedAt, mileage: car.mileage, onlinePriceCents: car.onlinePriceCents },
          vin: car.vin.slice(0, -6) + dice(id).number(100_000, 999_999),
          fengcheCarId: `FC${dice(id).number(100_000, 999_999)}`,
          state: index % 2 ? '1' : '0',
          createTime: daysAgo(index, 9, 12),
          carImgUrl: car.sharePath,
        }
      }),
  ),
)
