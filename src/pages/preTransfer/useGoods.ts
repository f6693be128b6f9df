import { shallowRef } from 'vue'

import { type PreTransferGoods, selectPrepareConfigByMany } from '@/api/preTransfer'
import { toast } from '@/frame'
import { resultOf } from '@/server/request'

/** The service that a market sells with a prepared transfer: the first that it names. */
export function useGoods() {
  const goods = shallowRef<PreTransferGoods>({})
  return {
    goods,
    /** False when no answer came. */
    async load(marketId: string) {
      const reply = await selectPrepareConfigByMany(marketId)
      const [first] = resultOf(reply)?.list ?? []
      if (first) goods.value = first
      else if (reply?.code === 200) toast('该市场未设置商品')
      return reply?.code === 200
    },
  }
}
