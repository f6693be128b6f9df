import { post } from '@/server/request'

type Text = string | null

/** A firm of the dealer platform, under whose name its members trade. */
export interface DealerCompany {
  companyId: string
  companyName: Text
  licenseUrl?: Text
  licenseNum?: Text
  corporatePhone?: Text
  companyAddress?: Text
}
/** Those that a merchant has joined. */
export const getSellCompanyByMerchantId = post<{ marketId: string; merchantId: string }, DealerCompany[] | null>(
  '/company/getSellCompanyByMerchantId',
)
export const getSellCompanyByMarketId = post<{ marketId: string }, DealerCompany[] | null>(
  '/company/getSellCompanyByMarketId',
)
export const getSellCompanyById = post<{ companyId: string }, DealerCompany | null>('/company/getSellCompanyById')
