import { post } from '@/server/request'
import type { Membership } from '@/store'

const membership = post<{ merchantId: string }, Membership | null>('/broker/getJoinCompanyInfo')
/** The merchant's membership of the dealer platform. Code 500: he never asked for one. */
export const getJoinCompanyInfo = (merchantId: string) => membership({ merchantId })
export const getJoinCompany = post<{ marketId: string; merchantId: string; companyId: string; brokerType: '0' }>(
  '/broker/getJoinCompany',
)
const seen = post<{ id: string }>('/broker/cancelRedDot')
/** The news of the membership has been seen. */
export const cancelRedDot = (id: string) => seen({ id })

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
