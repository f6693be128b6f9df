import { post } from '@/server/request'
import type { Membership } from '@/store'

const membership = post<{ merchantId: string }, Membership | null>('/broker/getJoinCompanyInfo')
/** The merchant's membership of the dealer platform. Code 500: he never asked for one. */
export const getJoinCompanyInfo = (merchantId: string) => membership({ merchantId })
