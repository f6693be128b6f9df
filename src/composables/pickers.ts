import type { CarQuery } from '@/api/car'
import { choose } from '@/frame'
import type { Query } from '@/frame/query'
import { aboveMarkets } from '@/session/power'

import type { FilterMenu } from './useFilters'

// Each opens a picker page for a filter of cars and gives the fields to write; nothing when the user went back.

/** The market, and the merchant that was chosen on the way. */
export async function chooseMarket(picker: Query, route = '/pages/common/seMarketList/seMarketList') {
  const chosen = await choose<
    Pick<CarQuery, 'marketId' | 'marketName' | 'merchantName'> & { merchantId?: string | null }
  >(route, {
    continSelect: 1,
    goMerchant: 1,
    ...picker,
  })
  if (chosen === undefined) return
  const { marketId = null, marketName = null, merchantId = null, merchantName = null } = chosen ?? {}
  return { marketId, marketName, relationId: merchantId, merchantName }
}
/** A merchant of the user's own market. */
export async function chooseMerchant(picker: Query, route = '/pages/common/sMerchanList/sMerchanList') {
  const merchant = await choose<{ merchantId: string; merchantName?: string | null } | null>(route, picker)
  return merchant === undefined
    ? undefined
    : { relationId: merchant?.merchantId ?? null, merchantName: merchant?.merchantName ?? null }
}
export async function chooseBrand(picker: Query, route = '/pages/common/sBrandList/sBrandList') {
  const brand = await choose<{ brandName?: string | null; seriesName?: string | null } | null>(route, picker)
  return brand === undefined
    ? undefined
    : { brandName: brand?.brandName ?? null, seriesName: brand?.seriesName ?? null }
}

interface InMarket {
  marketId?: string | null
  marketName?: string | null
}
/** Which market a list shows, for those who see several. The menu bears its name. */
export const marketMenu = <Q extends InMarket>(query: Q, title = '市场'): FilterMenu<Q> => ({
  title: () => query.marketName || title,
  shown: aboveMarkets,
  stays: true,
  async pick() {
    const market = await choose<InMarket | null>('/pages/common/seMarketList/seMarketList')
    if (market === undefined) return
    return { marketId: market?.marketId ?? null, marketName: market?.marketName ?? null } as Partial<Q>
  },
})
