import { get, type Reply } from '@/server/request'

export interface MarketRole {
  roleId: string
  roleName: string
  /** Whose people have it. */
  deptName?: string | null
  groupName?: string | null
}
const rolesOf = get<unknown, [marketId: string]>('/sys/role/selectRoleByMarketUser')
/** The roles of a market. The server gives the bare list. */
export async function sysRoleGetAppMerchantStaff(marketId: string): Promise<Reply<MarketRole[]> | undefined> {
  const answer: unknown = await rolesOf(marketId)
  return Array.isArray(answer)
    ? { code: 200, message: '', result: answer }
    : (answer as Reply<MarketRole[]> | undefined)
}
