import { cars } from '../records/cars'
import { markets } from '../records/markets'
import { page, serve } from '../serve'
import { carsOf } from './homeAppCount'

/** Cars that dealers elsewhere offer at a special price. */
const bargains = () =>
  cars.rows
    .filter(({ marketId, state }) => marketId !== '671' && state === '1')
    .map((car) => ({
      id: car.id,
      carImg: car.displayImgUrl,
      carTitle: `${car.seriesName} ${car.styleName}`,
      city: markets.find(car.marketId)?.city,
      carPrice: Number((car.onlinePriceCents * 0.94).toFixed(2)),
    }))
serve('/specialCar', {
  'POST selectSpecialMany': (ask) => {
    const offered = carsOf(ask).filter(({ state }) => state === '1')
    const last = Math.max(1, Math.ceil(offered.length / ask.body.pageSize))
    const pageNum = Math.min(ask.body.pageNum, last)
    return { ...page(offered, { ...ask.body, pageNum }), isLastPage: pageNum === last }
  },
  'POST selectByMany': ({ body }) => page(bargains(), body),
})
