import { daysAgo } from '../make'
import { cars } from '../records/cars'
import { markets } from '../records/markets'
import { page, refuse, serve, told } from '../serve'
import { table } from '../tables'
import { carsOf } from './homeAppCount'

const reserved = table<{ id: string }>('id', () => [])
/** Price bands by their numbers, in ten thousand yuan. */
const BANDS = [0, 3, 5, 8, 10, 15, 30, 50, 100, Infinity]

/** Cars that dealers elsewhere offer at a special price: some new, the used ones from several sources. */
const bargains = () =>
  cars.rows
    .filter(({ marketId, state }) => marketId !== '671' && state === '1')
    .map((car, index) => ({
      id: car.id,
      carImg: index === 3 ? null : car.displayImgUrl,
      carTitle: `${car.seriesName} ${car.styleName}`,
      city: markets.find(car.marketId)?.city,
      carPrice: Number((car.onlinePriceCents * 0.94).toFixed(2)),
      state: index % 3 ? 1 : 0,
      dataSources: index % 5,
      brandName: car.brandName,
      audiId: car.seriesId,
      carColor: car.exteriorColorName,
      cheyuanyouxiaoqi: daysAgo(-30),
      procedures: index % 4 ? 0 : 1,
      remark: index % 2 ? '价格可谈，支持分期' : null,
      contactPhone: car.linkPhone,
      isYd: reserved.find(car.id) ? 0 : 1,
      sharePath: car.sharePath,
    }))
serve('/specialCar', {
  'POST selectSpecialMany': (ask) => {
    const offered = carsOf(ask).filter(({ state }) => state === '1')
    const last = Math.max(1, Math.ceil(offered.length / ask.body.pageSize))
    const pageNum = Math.min(ask.body.pageNum, last)
    return { ...page(offered, { ...ask.body, pageNum }), isLastPage: pageNum === last }
  },
  'POST selectByMany': ({ body }) => {
    const { state, carPrice, dataSources, brandName, audiId, paixu } = body
    const isSame = (asked: unknown, held: unknown) =>
      asked === '' || asked === null || asked === undefined || String(asked) === String(held)
    const fits = (price: number) =>
      !carPrice || (price > BANDS[Number(carPrice)]! && price <= BANDS[Number(carPrice) + 1]!)
    const found = bargains().filter(
      (car) =>
        isSame(state, car.state) &&
        isSame(brandName, car.brandName) &&
        isSame(audiId, car.audiId) &&
        isSame(dataSources, car.dataSources) &&
        fits(car.carPrice),
    )
    const way = { 1: 1, 2: -1 }[paixu as string] ?? 0
    return page(
      found.sort((a, b) => way * (a.carPrice - b.carPrice)),
      body,
    )
  },
  'POST selectById': ({ body }) => bargains().find(({ id }) => id === body.id) ?? refuse('车辆不存在'),
  'POST yuding': ({ body }) => {
    const car = bargains().find(({ id }) => id === body.id) ?? refuse('车辆不存在')
    if (!car.isYd) refuse('该车辆已被预定')
    reserved.add({ id: car.id })
    return told('预定成功')
  },
})
