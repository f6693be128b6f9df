import { type ClueNode, getMarketArr, selectMarMerByTreeByMarketId } from '@/api/clues'
import { useLatest } from '@/composables/useLatest'
import { hideLoading, loading, toast } from '@/frame'
import { told } from '@/frame/layers'
import { me } from '@/session/me'
import { powerFrom } from '@/session/power'

/** To whom the user may push: the markets for who sees several, else the dealers of his own. */
export function useDealers(carsId: string) {
  const choosesMarket = powerFrom('market')
  const nodes = useLatest(() =>
    choosesMarket ? getMarketArr() : selectMarMerByTreeByMarketId({ carsId, marketId: me.marketId }),
  )
  void nodes.load()

  const known = new Map<string, ClueNode[]>()
  return {
    choosesMarket,
    nodes,
    /** The dealers of a market, asked for once; nothing when they do not come. */
    async dealersOf({ id }: ClueNode) {
      const dealers = known.get(id)
      if (dealers) return dealers
      const heard = told.count
      loading()
      const reply = await selectMarMerByTreeByMarketId({ carsId, marketId: id })
      hideLoading()
      if (reply?.code !== 200)
        return void ((reply || told.count === heard) && toast(reply?.message ?? '加载失败，请重试'))
      known.set(id, reply.result ?? [])
      return known.get(id)!
    },
    knownOf: (id: string) => known.get(id) ?? [],
  }
}
