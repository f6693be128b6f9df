import { reactive, shallowRef, watch } from 'vue'

import { getDmvListByMarketId, type VehicleOffice } from '@/api/invoice'
import { resultOf } from '@/server/request'

/** The vehicle offices of a market. What did not come is asked for again by whoever needs it. */
export function useOffices(marketId: () => string | false, usual: (office: string) => void) {
  const known = shallowRef<VehicleOffice[]>()
  async function read() {
    const id = marketId()
    if (!id) return
    const reply = await getDmvListByMarketId({ marketId: id })
    const found = reply?.code === 200 ? (reply.result ?? []) : void resultOf(reply)
    if (id !== marketId()) return
    known.value = found
    const office = found?.filter(({ isDefault }) => isDefault === '1').pop()
    if (office) usual(office.name)
  }
  watch(
    marketId,
    () => {
      known.value = undefined
      void read()
    },
    { immediate: true },
  )
  return reactive({
    known,
    async ready() {
      if (!known.value) await read()
      return known.value
    },
  })
}
export type Offices = ReturnType<typeof useOffices>
