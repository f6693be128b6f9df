import { get, type PageAsk, type Paged, post } from '@/server/request'

import type { Car } from './car'

/** "0": member. */
export interface MemberFlags {
  isMarketMember: string | null
  isMerchantMember: string | null
  /** "1": pays like a member of type "3". */
  isNotVip?: string | null
  merchantType?: string | null
}
export const getMemberUserByMerchantId = get<MemberFlags[] | null, [merchantId: string]>(
  '/sys/user/getMemberUserByMerchantId',
)
export const getMemberUserByAgencyId = get<MemberFlags[] | null, [agencyId: string]>(
  '/sys/user/getMemberUserByAgencyId',
)

export interface PricedService {
  marketId: string
  merchantId: string
  roleName: string
  merchantType: string | null
  agencyType: string
  /** "0": the car stands in the market. */
  vehicleNature: string
  businessType: string
  invoiceType: string
  orderType: string
  companyName: string
  vin: string | null
}
/** What a service takes from a member's balance, in yuan; another code tells why there is no price. */
export const costTypesMethod = post<PricedService, { goodsPrice: string | number } | null>('/pays/costTypesMethod')

/** An inspection that members buy from their balance. */
export interface InspectionGoods {
  goodsId: string
  goodsName: string
  /** In yuan. */
  goodsPrice: string | number
  buyNotes?: string | null
  /** "0" recharged money, "1" gifted money, "2" and "3" the one of them first. */
  paymentMethod: string
  testingCompany: string
  testAssay?: string | null
  /** The product of an outside company. */
  skuNo?: string | null
}
const goods = post<
  { marketId: string; testingCompany: string | null; goodsType: '1'; goodsStatus: '1' } & PageAsk,
  Paged<InspectionGoods> | null
>('/member/shopByMany')
/** The first hundred; of all companies when none is named. */
export const shopByMany = (marketId: string, testingCompany: string) =>
  goods({
    marketId,
    testingCompany: testingCompany || null,
    goodsType: '1',
    goodsStatus: '1',
    pageSize: 100,
    pageNum: 1,
  })

/** In yuan. */
export interface MemberBalance {
  moneyChargeSurplus: number
  moneyGiveSurplus: number
}
const balance = post<{ memberId: string }, MemberBalance | null>('/member/memberMoneyByMemberId')
export const memberMoneyByMemberId = (memberId: string) => balance({ memberId })

export interface MerchantCarQuery {
  marketId: string
  /** The merchant. */
  relationId: string
  /** The last six characters, as in `rFid`. */
  vin: string
  rFid: string
  brandName: string | null
  seriesName: string | null
  /** "1" newest, "2" oldest, "3" dearest, "4" cheapest, "5" youngest, "6" least driven. */
  orderNum: string | null
}
/** The cars of one merchant, for an inspection order. */
export const selectCarByMany = post<MerchantCarQuery & PageAsk, Paged<Car> | null>('/car/selectCarByMany')
