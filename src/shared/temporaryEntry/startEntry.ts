import { goWindow, toast } from '@/frame'
import { me } from '@/session/me'
import { aboveMarkets, btnQx, marketSide, merchantSide, movers } from '@/session/power'

/** A car of a merchant's stock, or one from outside. */
export type EntryKind = 'stock' | 'outside'

export const mayEnter = (kind: EntryKind) =>
  movers() && btnQx(kind === 'stock' ? 'temporaryCar:commodityCarTab' : 'temporaryCar:societyCarTab')

/** A car of the stock enters for a while once its merchant, who may have to be chosen first, has signed for it. */
function enterStockCar() {
  const promise = { promiseBook: 'true', promiseState: 'societyCar' }
  const market = { marketId: me.marketId, marketName: me.marketName }
  if (aboveMarkets()) return goWindow('/pages/common/marketSelect/marketSelect', promise)
  if (marketSide()) return goWindow('/pages/common/merchantSelect/merchantSelect', { ...market, ...promise })
  if (!merchantSide()) return toast('暂无权限，请联系管理员')
  const merchant = { merchantId: me.merchantId, merchantName: me.merchantName }
  return goWindow('/pages/common/promiseBook/promiseBook', { status: 'societyCar', ...market, ...merchant })
}

/** Begins the application for a temporary entry; who may apply for both kinds is asked which. */
export function startTemporaryEntry(kind?: EntryKind) {
  const kinds = kind ? [kind] : (['stock', 'outside'] as const).filter(mayEnter)
  if (kinds.length > 1) return goWindow('/pages/temporaryCar/selectTemporaryCar/selectTemporaryCar')
  if (kinds[0] === 'stock') return enterStockCar()
  if (kinds[0]) return goWindow('/pages/temporaryCar/commodityCar/addCar/addCar')
}
