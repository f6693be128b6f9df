import { post } from '@/server/request'

export interface FinanceCompany {
  id: string | null
  companyName: string
}
export const getCsFinanceCompanyByMarket = post<{ marketId: string }, FinanceCompany[]>(
  '/financeCompany/getCsFinanceCompanyByMarket',
)
