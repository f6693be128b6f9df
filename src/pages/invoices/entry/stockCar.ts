import type { Car } from '@/api/car'
import { verifySFunc } from '@/common/dates'
import { AGENCY_ROLE, anotherCar, type InvoiceRecord } from '@/shared/invoice/record'

type Text = string | null
/** A stock car as other pages hand it over. */
export type StockCar = Partial<Car> & { relationId?: Text; marketName?: Text; merchantName?: Text }

const isDay = (text: unknown) => /^\d{4}-\d{2}-\d{2}$/.test(String(text ?? '')) && verifySFunc(String(text))

/** What a form takes of a stock car. The stepped form is exact, the others take what there is. */
function fieldsOf(car: StockCar, exact: boolean): Partial<InvoiceRecord> {
  const { seriesName, styleName, nature, licensedAt } = car
  const brand = exact
    ? car.brandNumber || (seriesName && [seriesName, styleName].filter(Boolean).join(' '))
    : `${seriesName ?? ''}${styleName ?? ''}`
  const uses: Record<string, string> = { 0: '营运', 1: '非营运' }
  const fields = {
    drivingLicenseJustPath: car.drivingLicenseUrl,
    address: car.drivingLicenseAddress,
    currentPlateNumber: car.currentPlateNumber,
    vehicleType: car.vehicleType,
    brandNumber: brand,
    regDate: !exact || isDay(licensedAt) ? licensedAt : '',
    natureUse: nature ? (uses[nature] ?? (exact ? '' : '非营运')) : '',
    engineNumber: car.engineNumber,
    vin: car.vin,
    displacement: car.displacement && Number.parseFloat(String(car.displacement)),
  }
  return Object.fromEntries(
    Object.entries(fields).flatMap(([name, value]) => (value ? [[name, String(value)]] : [])),
  ) as Partial<InvoiceRecord>
}

/** Takes a stock car into the invoice. Nothing stays of another car that stood there. */
export function fillCar(record: InvoiceRecord, car: StockCar, exact: boolean) {
  Object.assign(record, anotherCar(record, car.vin), fieldsOf(car, exact))
  if (car.marketId) Object.assign(record, { marketId: car.marketId, marketName: car.marketName ?? record.marketName })
  // An agency's invoice stays the agency's.
  if (car.relationId && car.merchantName && record.roleName !== AGENCY_ROLE)
    Object.assign(record, { merchantId: car.relationId, merchantName: car.merchantName })
}
