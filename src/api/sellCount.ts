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
/** What settlements have paid out to the signed-in merchant, in yuan: his purchase prices, then his shares. */
export const ledgerInfoByMerchantId = post<Period, { info?: { coalesce?: number | string | null }[] | null } | null>(
  '/sellCount/ledgerInfoByMerchantId',
)
export interface LedgerEntry {
  id?: string
  /** "0" purchase prices, "1" shares. */
  ledgerType: string
  ledgerAmount?: number | string | null
  /** Of several cars, as their ways of payment. */
  vin?: string | null
  transactionTypeId?: string | null
  createTime?: string | null
}
export const getLedgerByMany = post<Period & PageAsk, Paged<LedgerEntry> | null>('/sellCount/getLedgerByMany')
