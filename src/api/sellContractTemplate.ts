import { post } from '@/server/request'

/** The address of a contract as a document. */
export const exportContractPdf = post<{ id: string; contractTemplateType: string }, string | null>(
  '/sellContractTemplate/exportContractPdf',
)
