import { get } from '@/server/request'

export interface MemberType {
  id: string
  memberName: string
}
const types = get<MemberType[] | null, [marketId: string, flag: string]>('/marketMemberConfig/getMarketMember')
/** What a market calls its members: all types, or those that one can be switched to. */
export const getMarketMember = (marketId: string, flag: '0' | '1' = '1') => types(marketId, flag)
/** How many types a member can be switched to. */
export const getMarketMemberCount = get<number | null, [marketId: string]>('/marketMemberConfig/getMarketMemberCount')
