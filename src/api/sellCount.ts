import { type PageAsk, type Paged, post } from '@/server/request'

import type { CountRecord } from './homeAppCount'

interface SellCountAsk {
  marketId?: string | null
  merchantId?: string | null
  /** "1" has the server count afresh. */
  isCompulsory?: '0' | '1'
}
/** What the dealer platform has bought and sold. */
export const getSellCountInfo = post<SellCountAsk, CountRecord[] | null>('/sellCount/getSellCountInfo')

interface Period {
  startTime: string | null
  endTime: string | null
}
export const ledgerInfoByMerchantId = post<Period, { info: unknown } | null>('/sellCount/ledgerInfoByMerchantId')
export const getLedgerByMany = post<Partial<Period> & PageAsk, Paged<Record<string, unknown>>>(
  '/sellCount/getLedgerByMany',
)
