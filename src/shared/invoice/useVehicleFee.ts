import { computed, watch } from 'vue'

import { paysMethod } from '@/api/invoice'
import { ifCarCode, vinRolts } from '@/common/checks'
import type { Wait } from '@/composables/useForm'
import { hasInvoiceRule } from '@/config/invoices'

import { type InvoiceRecord, litres } from './record'

/** In some markets the fee goes by the vehicle: it holds as long as the vehicle stays the same. */
export function useVehicleFee(record: InvoiceRecord, { wait, stored }: { wait: Wait; stored: () => string | false }) {
  const vehicle = computed(() => {
    const { marketId, vin, businessType, vehicleType, displacementType } = record
    const currentPlateNumber = record.currentPlateNumber.trim()
    const size = litres(record.displacement)
    const complete = ifCarCode(currentPlateNumber) && vehicleType && size.length === 3 && vinRolts(vin)
    if (stored() === false || !hasInvoiceRule('byDisplacement', marketId) || !complete || !businessType) return ''
    const displacement = size + displacementType
    return JSON.stringify({ marketId, vin, businessType, vehicleType, displacement, currentPlateNumber })
  })
  watch(vehicle, (asked, former) => {
    // Until the new one is known; a stored fee is never emptied.
    if (former) record.actualPrice = stored() || ''
    if (!asked) return
    void wait(
      paysMethod(JSON.parse(asked) as Parameters<typeof paysMethod>[0]).then((reply) => {
        if (asked === vehicle.value && reply?.code === 200) record.actualPrice = String(reply.result ?? '')
      }),
    )
  })
}
