import { computed, ref, watch } from 'vue'

import { selectMerchantByMerchantId } from '@/api/merchant'
import { getMeInfo } from '@/api/sysUser'
import { toast } from '@/frame'
import { marketSide, merchantSide } from '@/session/power'
import { holdsWholesaleRight } from '@/session/wholesaleRight'
import type { MarketRules } from '@/shared/market/marketRules'

import type { CarRecord } from './carRecord'

/** May the car be offered wholesale? */
export function useWholesaleRight(car: Pick<CarRecord, 'relationId'>, market: MarketRules) {
  const holds = ref(false)
  const key = computed(() => {
    const { isWholesaleSale, isWholesaleSaleUser } = market.switches
    return isWholesaleSale === '1' && car.relationId ? `${String(isWholesaleSaleUser)} ${car.relationId}` : ''
  })

  async function read(asked: string) {
    const [by, merchantId = ''] = asked.split(' ')
    const isMerchant = merchantSide()
    const ofUser = isMerchant || (by === '0' && marketSide())
    if (!ofUser && by !== '1') return
    const reply = await (ofUser ? getMeInfo() : selectMerchantByMerchantId({ merchantId }))
    if (!reply || asked !== key.value) return
    if (reply.code !== 200) return toast(reply.message)
    holds.value = holdsWholesaleRight(by, reply.result as Record<string, unknown> | null)
  }
  watch(
    key,
    (asked) => {
      holds.value = false
      if (asked) void read(asked)
    },
    { immediate: true },
  )
  return holds
}
