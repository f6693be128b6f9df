import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** How many pieces of a gift are to be had. */
export interface GiftLimits {
  /** "1": taken off the shelf. */
  shopShelfStatus?: Text
  /** "0": the stock is limited. */
  isShopGoods?: Text
  surplusNumber?: number | string | null
  /** "1": so is each purchase. */
  isShopBuy?: Text
  shopBuyNumber?: number | string | null
}
/** What merchants get for their points. */
export interface Gift extends GiftLimits {
  id: string
  shopName: string
  shopSmallImgUrl?: Text
  /** Addresses joined by commas. */
  shopImgUrl?: Text
  /** In points. */
  shopPrice: number
  marketName?: Text
  /** Both with marks. */
  shopInfo?: Text
  shopNotes?: Text
  shopContent?: Text
  shopType?: Text
  shopCode?: Text
}
const gifts = post<object, Paged<Gift> | null>('/shop/shopProductByMany')
/** Those on shelf. */
export const shopProductByMany = (query: { marketId: Text; shopType: Text } & PageAsk) =>
  gifts({ ...query, shopShelfStatus: '0' })
const gift = post<{ id: string }, Gift | null>('/shop/shopProductInfo')
export const shopProductInfo = (id: string) => gift({ id })

/** `shopType` is its name here; gifts and filters hold its id. */
export interface GiftType {
  id: string
  shopType: string
}
export const shopConfigType = get<GiftType[] | null, [marketId: string]>('/shop/shopConfigType')

export interface GiftOrder {
  id: string
  orderNo?: Text
  /** "0" waiting, "1" handed out, "2" returned, "3" cancelled. */
  orderStatus: string
  marketId?: Text
  merchantId?: Text
  merchantName?: Text
  shopContent?: Text
  shopImgUrl?: string | string[] | null
  shopPrice?: number | null
  buyAmount?: number | null
  usePoints?: number | null
  goBackCause?: Text
  /** "0": with points. */
  paymentMethod?: Text
  subTime?: Text
  exchangeTime?: Text
}
export interface GiftOrderQuery {
  marketId: Text
  type?: Text
  status?: Text
  /** Name or number. */
  stitles: Text
  /** "0" oldest, "1" newest, "2" fewest points, "3" most. */
  sort?: Text
}
const orders = post<object, Paged<GiftOrder> | null>('/shop/shopOrderByMany')
export const shopOrderByMany = ({ type, status, sort, marketId, stitles, ...page }: GiftOrderQuery & PageAsk) =>
  orders({ ...page, marketId, stitles, shopType: type, orderStatus: status, orderSorting: sort })
const order = post<{ id: string }, GiftOrder | null>('/shop/shopOrderInfoById')
export const shopOrderInfoById = (id: string) => order({ id })

/** The server takes price and points from its own records. */
export const shopExchange = post<{
  shopProductId: string
  marketId: Text
  merchantId: Text
  shopName: string
  shopContent?: Text
  shopType?: Text
  shopCode?: Text
  buyAmount: number
  usePoints: number
  surplusPoints: number
}>('/shop/shopExchange')

const idsOf = ({ id, marketId, merchantId }: GiftOrder) => ({ id, marketId, merchantId })
const change = post<object>('/shop/upShopOrder')
export const upShopOrder = (changed: GiftOrder, orderStatus: '1' | '2' | '3', goBackCause?: string) =>
  change({ ...idsOf(changed), orderStatus, ...(orderStatus === '2' && { goBackCause }) })
const forget = post<object>('/shop/resetShopOrder')
export const deleteGiftOrder = (gone: GiftOrder) => forget(idsOf(gone))

/** Points that came or went. */
export interface PointsEntry {
  dateCreated?: Text
  /** The period under which it is listed. */
  dateCreatedGroup?: Text
  assessmentName?: Text
  /** Of a rating: "1" by month, "2" by quarter, "3" by year. */
  assessmentCycle?: Text
  dateQuarter?: number | string | null
  /** A sign before the points. */
  availableType?: Text
  availablePoints?: number | null
}
const history = post<{ merchantId: string }, { exchange: PointsEntry[] | null; grade: PointsEntry[] | null } | null>(
  '/shop/shopIntegralInfo',
)
export const shopIntegralInfo = (merchantId: string) => history({ merchantId })
