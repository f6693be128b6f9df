import type { Car } from '@/api/car'
import { verifySFunc } from '@/common/dates'
import { anotherCar, type InvoiceRecord, issuedBy, litres } from '@/shared/invoice/record'

type Text = string | null
/** A stock car as other pages hand it over. */
export type StockCar = Partial<Car> & {
  relationId?: Text
  marketName?: Text
  merchantName?: Text
  businessType?: Text
}

const isDay = (text: unknown) => /^\d{4}-\d{2}-\d{2}$/.test(String(text ?? '')) && verifySFunc(String(text))
const filled = (fields: object) =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, value]) => (value ? [[name, String(value)]] : [])),
  ) as Partial<InvoiceRecord>

/** What a form takes of a stock car. The stepped form is exact, the others take what there is. */
export function fromCar(car: StockCar, exact: boolean): Partial<InvoiceRecord> {
  const { seriesName, styleName, nature, licensedAt } = car
  const brand = exact
    ? car.brandNumber || (seriesName && [seriesName, styleName].filter(Boolean).join(' '))
    : `${seriesName ?? ''}${styleName ?? ''}`
  const uses: Record<string, string> = { 0: '营运', 1: '非营运' }
  return filled({
    drivingLicenseJustPath: car.drivingLicenseUrl,
    address: car.drivingLicenseAddress,
    currentPlateNumber: car.currentPlateNumber,
    vehicleType: car.vehicleType,
    brandNumber: brand,
    regDate: !exact || isDay(licensedAt) ? licensedAt : '',
    natureUse: nature ? (uses[nature] ?? (exact ? '' : '非营运')) : '',
    engineNumber: car.engineNumber,
    vin: car.vin,
    displacement: litres(car.displacement),
    businessType: exact ? '' : car.businessType,
  })
}
/** Where it stands, and whose it is. */
export const ownerOf = ({ marketId, marketName, relationId, merchantName }: StockCar): Partial<InvoiceRecord> => ({
  ...(marketId && { marketId, marketName: marketName ?? '' }),
  ...(relationId && merchantName && issuedBy(false, relationId, merchantName)),
})

/** Takes a car that the user has chosen. Nothing stays of another one that stood there. */
export const takeCar = (record: InvoiceRecord, car: StockCar, exact: boolean) =>
  void Object.assign(record, anotherCar(record, car.vin), fromCar(car, exact))
