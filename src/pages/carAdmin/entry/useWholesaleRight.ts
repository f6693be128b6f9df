import { computed, ref, watch } from 'vue'

import { selectMerchantByMerchantId } from '@/api/merchant'
import { getMeInfo } from '@/api/sysUser'
import type { CarRecord } from '@/common/carRecord'
import { somePower } from '@/common/power'
import type { MarketRules } from '@/composables/useMarketRules'
import { toast } from '@/frame'

const VALID = '有效'

/** May the car be offered wholesale? The market decides whether that right is the user's ("0") or the merchant's ("1"). */
export function useWholesaleRight(car: Pick<CarRecord, 'relationId'>, market: MarketRules) {
  const holds = ref(false)
  const key = computed(() => {
    const { isWholesaleSale, isWholesaleSaleUser } = market.service
    return isWholesaleSale === '1' && car.relationId ? `${String(isWholesaleSaleUser)} ${car.relationId}` : ''
  })

  async function read(asked: string) {
    const [by, merchantId = ''] = asked.split(' ')
    const isMerchant = somePower('merchan', 'merchanstaff')
    const ofUser = isMerchant || (by === '0' && somePower('market', 'marketstaff'))
    if (!ofUser && by !== '1') return
    const reply = await (ofUser ? getMeInfo() : selectMerchantByMerchantId({ merchantId }))
    if (!reply || asked !== key.value) return
    if (reply.code !== 200) return toast(reply.message)
    const right = (reply.result ?? {}) as Record<string, unknown>
    holds.value =
      by === '0'
        ? right.isWholesaleSaleMerchantUser === '1' && right.wholesaleDealerUser === VALID
        : right.isWholesaleSaleMerchant === '1' && right.wholesaleDealerMerchant === VALID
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
