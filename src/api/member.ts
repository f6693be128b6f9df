import { get, post } from '@/common/request'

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
