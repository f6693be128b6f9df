import { COLORS, PICTURES } from '@/common/toolCodes'

import { daysAgo, dice, hexId } from '../make'
import { table } from '../tables'
import { type Car, carPictures, cars } from './cars'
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
  color: string
  /** "0" passed, "1" failed. */
  detectionStatus: string | null
  reportPdfUrl: string
  /** The tool's own record, and its pictures, as texts. */
  carInfo: string
  imgInfo: string
}

const codes = (car: Car, index: number) => ({
  baseCarInfo: {
    name: { seriesName: car.seriesName, modelName: car.styleName },
    color: index === 2 ? '8' : (Object.entries(COLORS).find(([, name]) => name === car.exteriorColorName)?.[0] ?? '16'),
    innerColor: '1',
    useType: 'w3QHRCNOOP_option_value_aOsF7qW0yM',
    annualExpiresDate: Date.now() + 200 * 86_400_000,
    productionDate: Date.parse(car.licensedAt) - 60 * 86_400_000,
    plateNumber: index === 2 ? null : car.currentPlateNumber,
    carDetailForDisplay: car.sellingPoint,
  },
  carLicenseInfo: { jiaoqiangdaoqiri: Date.now() + 100 * 86_400_000, transferTotal: car.transferNum },
  carModelParam: {
    carBody: 'CS48KMJ4E7_option_value_q4OGfFJ36d',
    fuelType: 'tLemBzAF7n_option_value_Mfwbd4kfD4',
    engineVolumeLiter: car.displacement,
    emissionStandard: 'dFaWk1XCyl_option_value_YG82uJ6KIo',
  },
  carPriceInfo: { newPrice: car.newCarGuidePriceCents },
})

/** What is special about the cars of the first merchant: the third has no VIN, the fifth is broken, the seventh is in stock. */
export const toolCars = table<ToolCar>('id', () =>
  markets.rows.flatMap(({ marketId }) =>
    cars.rows
      .filter(({ merchantId }) => merchantId === merchantsOf(marketId)[0]?.merchantId)
      .slice(0, 8)
      .map((car, index) => {
        const id = hexId('tool car', car.id)
        const { marketId, merchantId, merchantName, brandName, seriesName, styleName } = car
        const pictures = index === 4 ? [] : carPictures(car.id, 5).split(',')
        const papers = index === 2 ? [{ businessType: PICTURES.licence, pictureBig: car.drivingLicenseUrl }] : []
        const info = codes(car, index)
        return {
          id,
          marketId,
          merchantId,
          merchantName,
          brandName,
          seriesName,
          styleName,
          licensedAt: car.licensedAt,
          mileage: car.mileage,
          onlinePriceCents: car.onlinePriceCents,
          vin: index === 2 ? '' : index === 6 ? car.vin : car.vin.slice(0, -6) + dice(id).number(100_000, 999_999),
          fengcheCarId: `FC${dice(id).number(100_000, 999_999)}`,
          state: index % 2 ? '1' : '0',
          createTime: daysAgo(index, 9, 12),
          carImgUrl: car.sharePath,
          color: info.baseCarInfo.color,
          detectionStatus: ['0', '1', null][index % 3]!,
          reportPdfUrl: index % 3 === 2 ? '' : 'https://report.example.com/tool.pdf',
          carInfo: index === 4 ? '{"baseCarInfo":' : JSON.stringify(info),
          imgInfo: JSON.stringify([
            ...pictures.map((pictureBig) => ({ businessType: PICTURES.car, pictureBig })),
            ...papers,
          ]),
        }
      }),
  ),
)
