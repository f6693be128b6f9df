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
/** The cars of one shop. One market has a path of its own; a merchant's shop follows the user's market. */
export const getCarList = (query: ShopCarQuery) =>
  ((query.marketId || storage.get('marketId')) === config.ownShopPathMarket ? torvoCarVdian : carVdian)(query)

const carNet = openPost<ShopCarQuery, Paged<ShopCar> | null>('/car/getCarNet')
/** The cars of all markets. */
export const getCarInterNet = (query: ShopCarQuery) => carNet({ isMarket: '1', ...query })

export const selectMerchant = openPost<{ relationId: string }, ShopMerchant | null>('/merchant/selectMerchant')
export const getMarketAbout = openPost<{ marketId: string | null }, ShopMarket | null>('/market/selectMarket')
/** The market record stands under "Market" here. */
export const carCountByMarket = openPost<
  { marketId: string | null },
  { count: number; logo: string | null; Market: ShopMarket } | null
>('/car/carCountByMarket')

/** Brands that many search for; `sid` names the picture. */
export interface HotBrand {
  name: string
  sid: string | number
}
export const getHotSearchArr = () =>
  requestOpenApi<HotBrand[] | null>('/website/getHotSearchArr/1', null, 'GET').catch(() => undefined)

/** A merchant that the market puts forward, with his cars on sale. */
export interface FeaturedMerchant {
  merchantId: string
  merchantName: string
  carNum: number
}
export const getMerchantInfo = openPost<{ marketId: string | null }, FeaturedMerchant[] | null>(
  '/market/getShowMerchant',
)

export interface ValuedCar {
  city: string
  province: string
  brandName: string
  brandId: string | number
  seriesName: string
  seriesId: string | number
  styleName: string
  styleId: string | number
  licensedAt: string
  /** In units of ten thousand kilometres. */
  mileage: string
  linkmanPhone: string
  code: string
}
/** Prices in units of ten thousand yuan. */
export interface PriceGroup {
  name: string
  sellList: { name: string; disp: string | number; max: string | number; min: string | number }[] | null
}
const priced = openPost<object, PriceGroup[] | null>('/tradingClues/evalPriceForCom')
export const evalPriceForCom = (marketId: string | null, car: ValuedCar) =>
  priced({
    licensedAt: car.licensedAt,
    city: car.city,
    province: car.province,
    mileage: Number(car.mileage),
    sellOrBuy: '0',
    marketId,
    linkmanPhone: car.linkmanPhone,
    code: car.code,
    brand: car.brandName,
    brandId: car.brandId,
    vehicle: car.seriesName,
    vehicleId: car.seriesId,
    cartype: car.styleName,
    cartypeId: car.styleId,
  })
const guidePrice = openPost<{ typeId: string | number }, string | number | null>('/carType/getNewCarGuidePrice')
export const getNewCarGuidePrice = (typeId: string | number) => guidePrice({ typeId })
