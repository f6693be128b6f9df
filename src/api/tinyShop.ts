import { config } from '@/config'
import { storage } from '@/phone/storage'
import { openPost, requestOpenApi } from '@/server/openApi'
import { get, type Paged } from '@/server/request'

import type { ShopCar, ShopCarQuery, ShopMarket, ShopMerchant } from './csCar'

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

const carVdian = openPost<ShopCarQuery, Paged<ShopCar> | null>('/car/getCarVdian')
const torvoCarVdian = openPost<ShopCarQuery, Paged<ShopCar> | null>('/car/getTorvoCarVdian')
/** The cars of one shop. The path follows the user's own market, whatever shop he looks at. */
export const getCarList = (query: ShopCarQuery) =>
  (storage.get('marketId') === config.ownShopPathMarket ? torvoCarVdian : carVdian)(query)

const carNet = openPost<ShopCarQuery, Paged<ShopCar> | null>('/car/getCarNet')
/** The cars of all markets. */
export const getCarInterNet = (query: ShopCarQuery) => carNet({ isMarket: '1', ...query })

export const selectMerchant = openPost<{ relationId: string }, ShopMerchant | null>('/merchant/selectMerchant')
export const getMarketAbout = openPost<{ marketId: string | null }, ShopMarket | null>('/market/selectMarket')
/** The market record stands under "Market" here. */
export const carCountByMarket = openPost<
  { marketId: string | null },
  { count: number; logo: string | null; Market: ShopMarket }
>('/car/carCountByMarket')
