import { get, type PageAsk, type Paged, post } from '@/server/request'

import type { Market } from './market'

export interface Merchant {
  merchantId: string
  /** The short name. */
  merchantName: string
  /** Short and full names; the full one stands in square brackets. */
  merchantArr?: string | null
  merchantAbbreviation?: string | null
  marketId?: string | null
}
export interface MerchantGroup {
  merchantNamePinYinAbbr: string | null
  dataArray: Merchant[]
}
export interface MerchantArea {
  areaName: string
  dataArray: Merchant[]
}

/** What a merchant picker answers. Without a merchant: all merchants of the market. */
export type MerchantOfMarket = { [Field in keyof Market]: string | null } & {
  merchantId: string | null
  merchantName: string | null
}

interface MerchantQuery {
  marketId: string | null
  merchantName: string
}

export const merchantLetterPage = post<MerchantQuery, MerchantGroup[]>('/app/rating/letterPage')
export const getLetterPageInfo = post<MerchantQuery, MerchantGroup[]>('/app/rating/getLetterPageInfo')
export const getMerchantByAreaId = post<MerchantQuery, MerchantArea[]>('/app/rating/getMerchantByAreaId')
export const getMerchantInfoByAreaId = post<MerchantQuery, MerchantArea[]>('/app/rating/getMerchantInfoByAreaId')

/** The full name of a merchant: what stands in the first square brackets. */
export const merchantQuanName = (names?: string | null) => /\[([^\]]*)\]/.exec(names ?? '')?.[1] ?? ''

/** Ties a merchant to an account of the outside dealer tool. */
export interface FengCheMerchantBinding {
  fengcheOrgId?: string
  fengcheRoleCode?: string
  fengcheShopCode?: string
  fengcheShopName?: string
  fengcheUserId?: string
  fengcheMobile?: string
  merchantId: string | null
  /** "0" when this app asked for it, "1" when the dealer tool did. */
  bindingSource: '0' | '1'
}
export const getFengCheMerchant = post<FengCheMerchantBinding, unknown>('/merchant/getFengCheMerchant')

/** What goes to and fro between the dealer tool and here: switches with "1" and "0", then three choices. */
export interface ToolSettings {
  fengcheCarAuto: string | null
  autoFengcheCar: string | null
  fengcheDetection: string | null
  fengcheMarketing: string | null
  fengchePushClue: string | null
  imgUse: string | null
  autoCarOut: string | null
  autoCarInfo: string | null
}
/** Fields that are not sent stay as they are. */
export const openFengCheSynchronization = post<{ merchantId: string | null } & Partial<ToolSettings>>(
  '/merchant/openFengCheSynchronization',
)
export const unbindFengche = post<{ merchantId: string | null }>('/merchant/unbindFengche')
export interface ToolShop {
  merchantId: string
  merchantName?: string | null
  marketName?: string | null
  fengcheMobile?: string | null
}
export interface ToolShopQuery {
  marketId?: string | null
  marketName?: string | null
  merchantId?: string | null
  merchantName?: string | null
  respoPhone?: string | null
  respoName?: string | null
}
export const bindingFengCheList = post<ToolShopQuery & PageAsk, Paged<ToolShop> | null>('/merchant/bindingFengCheList')

/** Somebody at a merchant's who can be called about a car. */
export interface Contact {
  linkMan: string
  linkPhone: string | null
  merchantPhone?: string | null
  /** "1" the main contact. */
  type?: string | null
}
export const getMerPhone = get<Contact[] | null, [merchantId: string]>('/merchant/getMerPhone')
/** Who was typed in for earlier cars. */
export const contactByMerchantId = get<Contact[] | null, [merchantId: string]>('/merchant/contactByMerchantId')
/** How many places are free. */
export const numberInfo = get<number | null, [merchantId: string]>('/merchant/numberInfo')

export interface MerchantRecord extends Merchant, Partial<ToolSettings> {
  fengcheShopName?: string | null
  fengcheMobile?: string | null
  /** "1", and "有效" beside it: the merchant may sell wholesale. */
  isWholesaleSaleMerchant?: string | null
  wholesaleDealerMerchant?: string | null
  /** "1": the merchant may use the outside car portal. */
  isMerchantAutohome?: string | null
}
export const selectMerchantByMerchantId = post<{ merchantId: string }, MerchantRecord | null>(
  '/merchant/selectMerchantByMerchantId',
)
/** The user's own shop. */
export const merchantSelectMerchant = get<{ name: string } | null, []>('/merchant/selectMerchant')

/** The areas of a market in which places are rented. */
export const areaByMarketId = post<{ marketId: string }, { areaId: string; areaName: string }[] | null>(
  '/merchant/areaByMarketId',
)
