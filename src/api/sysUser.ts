import { get } from '@/common/request'
import type { Profile } from '@/store'

/** The profile of the signed-in user. */
export const getMeInfo = get<Profile | null, []>('/sys/user/info')

export interface MerchantUser {
  userId: string
  userName: string
  userAliasName: string
}
export const getUserByMerchantId = get<MerchantUser[] | null, [merchantId: string]>('/sys/user/getUserByMerchantId')
