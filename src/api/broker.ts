import { post } from '@/server/request'
import type { Membership } from '@/store'

const membership = post<{ merchantId: string }, Membership | null>('/broker/getJoinCompanyInfo')
/** The merchant's membership of the dealer platform. Code 500: he never asked for one. */
export const getJoinCompanyInfo = (merchantId: string) => membership({ merchantId })

/** With what he may buy on credit, where he may. */
export interface OnlineMembership {
  joinId?: string | null
  /** In yuan. */
  allocationAmountSum?: number | null
  allocationBalanceAmount?: number | null
  /** For one car, in ten thousand yuan. */
  allocationSingleAmount?: number | null
  interestRules?: string | null
  interestMinDate?: string | null
  merchantTypeId?: string | null
}
/** Whom the online ledger knows. */
export const getOnLineCompanyJoinByMerchantId = post<{ marketId: string; merchantId: string }, OnlineMembership | null>(
  '/broker/getOnLineCompanyJoinByMerchantId',
)
