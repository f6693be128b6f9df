import { computed, reactive, ref, watch } from 'vue'

import { getMoneybagCarMsg } from '@/api/carEntry'
import { askWay } from '@/composables/asks'
import { carEntry } from '@/config/carEntry'
import { ask, goBack, loading, useStillOpen } from '@/frame'
import { powerFrom } from '@/session/power'
import { getIndicatorsLots } from '@/shared/car/form/mayEnter'

import { anotherMerchant } from '../form/basicRows'
import type { CarRecord } from '../form/carRecord'

/** What forbids a merchant another car: his money bag, or a used-up quota. Each bar is lifted by its own check only. */
export function useMerchantBars(car: CarRecord) {
  const isStillOpen = useStillOpen()
  const noteText = ref('')
  const moneybag = ref(false)
  const quota = ref(false)
  const owner = computed(() => (car.relationId ? `${car.marketId} ${car.relationId}` : ''))

  async function askMoneybag(asked: string) {
    const [marketId = '', relationId = ''] = asked.split(' ')
    loading()
    const reply = await getMoneybagCarMsg({ marketId, relationId })
    if (asked !== owner.value || !isStillOpen()) return
    moneybag.value = !!reply && reply.code !== -1
    if (reply?.code === -1) noteText.value = reply.message
    else if (reply) await tell(reply.code === 500 ? reply.message : `网络异常，请重试[${reply.code}]`)
  }
  async function tell(text: string) {
    if (!powerFrom('merchan')) return ask({ title: '提示', text, yes: '取消', no: null })
    // Closing the question is no wish for another merchant.
    if ((await askWay({ title: '提示', text, yes: '返回', no: '切换车商' })) === false)
      Object.assign(car, await anotherMerchant(car))
    else await goBack()
  }
  watch(
    owner,
    (asked) => {
      noteText.value = ''
      if (asked && carEntry.moneybagMarkets.includes(car.marketId ?? '')) void askMoneybag(asked)
      else moneybag.value = false
    },
    { immediate: true },
  )

  const quotaOf = computed(() => (car.isCarType === '2' && car.relationId) || '')
  watch(
    quotaOf,
    async (merchantId) => {
      quota.value = false
      const mayEnter = merchantId && (await getIndicatorsLots(merchantId))
      if (merchantId === quotaOf.value) quota.value = mayEnter === false
    },
    { immediate: true },
  )

  return reactive({ barred: computed(() => moneybag.value || quota.value), /** For the user. */ note: noteText })
}
