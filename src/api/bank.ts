import { post } from '@/server/request'

export const getMediaImages = post<{ imageBase64String: string }, { media_id?: string } | null>('/bank/getMediaImages')

export interface BankBranch {
  bankCode: string
  bankName: string
}
export const selectOpeningBankByBankName = post<{ bankName: string }, BankBranch[] | null>(
  '/bank/selectOpeningBankByBankName',
)
