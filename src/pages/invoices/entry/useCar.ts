import { computed, watch } from 'vue'

import { hasCar, isBuyIndexMany, selectIsExistDraftBoxsData } from '@/api/invoice'
import { ifCarCode02 } from '@/common/checks'
import { VIN_LENGTH } from '@/common/typing'
import { ask, toast, useOnTop } from '@/frame'
import { resultOf } from '@/server/request'
import { useVinLookup } from '@/shared/car/form/useVinLookup'
import { openDraft } from '@/shared/invoice/openInvoice'
import { fromBuyer } from '@/shared/invoice/parties'
import type { InvoiceRecord } from '@/shared/invoice/record'
import { useVehicleFee } from '@/shared/invoice/useVehicleFee'

import type { Entry } from './start'
import type { Market } from './useMarket'

interface About {
  isShown: () => boolean
  market: Market
  /** As it was loaded. */
  stored: () => InvoiceRecord
  ownDraft: () => string
}

/** What is known of the car by its VIN and plate: whether it is barred, where it stands, who has it, what it costs. */
export function useCar(entry: Entry, { isShown, market, stored, ownDraft }: About) {
  const { form, query, record, order, sources, wait } = entry
  const isNew = () => !query.invoiceId && !order.buySellOrderNo
  const isSeen = useOnTop()

  watch(
    () => isShown() && record.vin,
    (vin, former) => {
      if (!former) return
      record.inventoryVehicles = vin === stored().vin ? stored().inventoryVehicles : ''
      sources.withdraw('lastBuyer')
    },
    { flush: 'sync' },
  )
  const lookup = useVinLookup({
    vin: () => (isShown() ? record.vin : ''),
    marketId: () => record.marketId,
    tested: () => (market.rules.state === 'known' ? market.rules.switches.isTestBlack === '1' : undefined),
    hit: '1',
    exempt: [],
    wait,
    passed: look,
  })
  async function look() {
    const car = { vin: record.vin, marketId: record.marketId }
    const isLate = () => car.vin !== record.vin || car.marketId !== record.marketId
    if (!query.invoiceId || !record.inventoryVehicles) await findInStock(isLate)
    if (isLate() || !isNew()) return
    const last = resultOf(await isBuyIndexMany(car))
    if (last && !isLate()) sources.offer('lastBuyer', fromBuyer(last))
  }
  async function findInStock(isLate = () => false) {
    const stock = await hasCar(record)
    if (isLate()) return
    if (stock?.code === 200) record.inventoryVehicles = stock.message
    else if (stock) toast(stock.message)
  }

  /** Somebody may have begun with this car before. */
  const begun = computed(() => {
    const [vin, plate] = [record.vin, (record.currentPlateNumber ?? '').trim()]
    const asks = form === 'step' && isShown() && isNew() && record.marketId
    return asks && vin.length === VIN_LENGTH && ifCarCode02(plate) ? `${vin} ${plate}` : ''
  })
  watch(begun, (car) => car && void offerDraft())
  async function offerDraft() {
    const { vin, marketId } = record
    const currentPlateNumber = record.currentPlateNumber.trim()
    const found = resultOf(await selectIsExistDraftBoxsData({ marketId, vin, currentPlateNumber, draftBoxType: '1' }))
    const id = found?.draftId
    if (!id || id === ownDraft() || record.vin !== vin || !isSeen()) return
    // The form waits for its look-ups, not for an answer to this.
    void ask({ title: '提示', text: '该车辆已存在草稿状态的开票订单', yes: '进入草稿编辑', no: '关闭' }).then(
      (goesOn) => void (goesOn && openDraft({ id, draftBoxType: '1', marketId }, true)),
    )
  }

  useVehicleFee(record, { wait, stored: () => isShown() && stored().actualPrice })

  return { lookup, findInStock }
}
