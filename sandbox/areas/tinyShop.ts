import { type Car, cars } from '../records/cars'
import { merchants } from '../records/merchants'
import { type Ask, refuse, serve, serveOpen } from '../serve'

/** Cars of this market had their inspections by other services, whose reports lie elsewhere. */
const OUTSIDE = { marketId: '2ae', companies: ['3', '4', '5'] }
function reportOf({ id, marketId }: Car) {
  if (marketId !== OUTSIDE.marketId) return {}
  const place = cars.rows.filter((car) => car.marketId === marketId).findIndex((car) => car.id === id)
  const testingCompany = OUTSIDE.companies[place % 4]
  return testingCompany
    ? { testingCompany, firstTesting: '2', testNumber: id.slice(0, 10), chaTestUrl: `https://report.example.com/${id}` }
    : {}
}

function publicCar({ body }: Ask) {
  const car = cars.find(body.id) ?? refuse('车辆不存在或已下架')
  const merchant = merchants.find(car.relationId)
  return {
    ...car,
    ...reportOf(car),
    manufacturerPrice: `${car.newCarGuidePriceCents}万`,
    merchantPhone: merchant?.merchantPhone,
    merchantAddress: merchant?.merchantAddress,
    merchantHead: merchant?.logoImgUrl,
    boothUrl: car.displayImgUrl && '/host/adverts/booth.jpg',
  }
}
serveOpen('/car', { 'POST findCarById': publicCar })

serve('/wechat', { 'GET generateQRCode/:marketId/:carId/:type': ({ params }) => ({ ticket: params.carId }) })
