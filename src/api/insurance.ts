import { post } from '@/server/request'

/** Address of the report's PDF, empty while there is none. */
export const getPdfReport = post<{ orderId: string | null; reportUrl: string }, string | null>(
  '/insurance/getPdfReport',
)
