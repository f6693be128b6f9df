import { requestOpenApi } from '@/server/openApi'
import { get } from '@/server/request'

/** What the public may see of a car. */
export interface PublicCar {
  id: string
  /** Picture addresses, joined by commas. */
  displayImgUrl?: string | null
  coverUrl?: string | null
  sharePath?: string | null
  seriesName?: string | null
  styleName?: string | null
  styleId?: string | number | null
  /** "0": the price is told on request. */
  isFaceToFace?: string | null
  /** In units of ten thousand yuan. */
  onlinePriceCents?: string | number | null
  manufacturerPrice?: string | number | null
  firstTesting?: string | null
  testingCompany?: string | null
  testAssay?: string | null
  testNumber?: string | null
  chaTestUrl?: string | null
  cardTypeName?: string | null
  orderSn?: string | null
  marketId?: string | null
  marketName?: string | null
  /** The merchant. */
  relationId?: string | null
  merchantName?: string | null
  merchantAddress?: string | null
  merchantPhone?: string | null
  merchantHead?: string | null
  linkMan?: string | null
  linkPhone?: string | null
  licensedAt?: string | null
  /** In units of ten thousand kilometres. */
  mileage?: string | number | null
  emissionStandard?: string | null
  displacement?: string | number | null
  /** "0": turbocharged. */
  isTurboCharger?: string | null
  carType?: string | null
  validateDate?: string | null
  /** Code of its use. */
  nature?: string | null
  fuelType?: string | null
  /** "0": yes. */
  isRegularMaintenance?: string | null
  transmission?: string | null
  exteriorColorName?: string | null
  interiorColorName?: string | null
  forceInsuranceDate?: string | null
  sellingPoint?: string | null
  boothUrl?: string | null
}

/** Completes on success only; otherwise it fails once the user has been told. */
export const getCarInfo = (id: string) => requestOpenApi<PublicCar>('/car/findCarById', { id, share: '0' })

const code = get<{ ticket: string }, [marketId: string, carId: string, type: string]>('/wechat/generateQRCode')
/** The ticket of the messenger's code for a car. */
export const QRCodeWechat = (marketId: string, carId: string, type = '2') => code(marketId, carId, type)
