import { get } from '@/common/request'

/** "0": member. */
export interface MemberFlags {
  isMarketMember: string | null
  isMerchantMember: string | null
}
export const getMemberUserByMerchantId = get<MemberFlags[] | null, [merchantId: string]>(
  '/sys/user/getMemberUserByMerchantId',
)
