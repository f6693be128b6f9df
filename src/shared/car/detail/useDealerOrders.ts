import { computed, reactive, ref, watch } from 'vue'

import { getJoinCompanyInfo } from '@/api/broker'
import type { Car } from '@/api/car'
import { getCompanyCarByMany, getCompanyCarPendByMany, type PurchaseOrder, type SaleOrder } from '@/api/companyCar'
import { chooseRow } from '@/composables/asks'
import { config } from '@/config'
import { toast } from '@/frame'
import { qx } from '@/session/power'
import { BUY_WAYS, type Ledger, openDeal } from '@/shared/trading/dealRoute'

import { type Kept, mayBuy, maySell, paidPurchase } from './dealerOrders'
import type { CarDetail } from './useCarDetail'

interface Orders {
  purchases: Kept<PurchaseOrder>[]
  sales: Kept<SaleOrder>[]
}
const NONE: Orders = { purchases: [], sales: [] }
const CALLS = { 0: getCompanyCarByMany, 1: getCompanyCarPendByMany }

/** What dealers have bought and sold of the car through the dealer platform, and the next such step. */
export function useDealerOrders(detail: CarDetail) {
  const kept = reactive<Record<Ledger, Orders>>({ 0: NONE, 1: NONE })
  const joinId = ref('')
  const isOpen = computed(() => config.isSellSystemRelease && detail.settings.isSellSystem === '1')
  const mode = computed(() => (isOpen.value ? (detail.settings.bankClearType ?? '') : ''))
  let turn = 0

  async function readLedger(ledger: Ledger, car: Car, mine: number) {
    const query = {
      pageNum: 1,
      pageSize: 1000,
      carId: car.id,
      marketId: car.marketId,
      relationId: car.relationId,
      merchantId: car.relationId,
    }
    const read = async (orderType: '0' | '1') => {
      const reply = await CALLS[ledger]({ ...query, orderType })
      if (reply && reply.code !== 200) toast(reply.message)
      const list = reply?.code === 200 ? (reply.result?.list ?? []) : undefined
      return list?.map((order) => ({ ...order, localBankClearType: ledger }))
    }
    const [purchases, sales] = await Promise.all([read('0'), read('1')])
    if (mine === turn) kept[ledger] = { purchases: purchases ?? [], sales: sales ?? [] }
  }
  async function readBank(car: Car, mine: number) {
    if (!car.relationId) return
    const reply = await getJoinCompanyInfo(car.relationId)
    if (mine !== turn) return
    if (reply?.code !== 200 || reply.result?.auditStatus !== '1') return void (kept[0] = NONE)
    joinId.value = reply.result.id ?? ''
    await readLedger('0', car, mine)
  }

  watch(
    () => [detail.car, mode.value] as const,
    ([car]) => {
      const mine = ++turn
      if (!car || !['0', '2'].includes(mode.value)) kept[0] = NONE
      else void readBank(car, mine)
      if (!car || !['1', '2'].includes(mode.value)) kept[1] = NONE
      else void readLedger('1', car, mine)
    },
    { immediate: true },
  )

  const purchases = computed(() => [...kept[0].purchases, ...kept[1].purchases])
  const sales = computed(() => [...kept[0].sales, ...kept[1].sales])

  async function buy({ id: carId }: Car) {
    const way = mode.value === '2' ? (await chooseRow('请选择收购方式', BUY_WAYS))?.value : mode.value
    if (way) openDeal('buy', way as Ledger, { carId, joinId: joinId.value })
  }
  function sell({ id: carId }: Car) {
    const order = paidPurchase(purchases.value)
    if (order) openDeal('sell', order.localBankClearType, { carId, joinId: joinId.value, buyOrderId: order.id })
  }

  return reactive({
    isOpen,
    purchases,
    sales,
    actions: computed(() => {
      const { car } = detail
      if (!car || !config.isSellSystemRelease) return []
      const inspection = detail.settings.sellSystemOpenAuth
      return [
        qx('buyCarAction') && mayBuy(car, purchases.value) && { text: '创建收购', run: () => buy(car) },
        qx('sellCarAction') &&
          maySell(car, purchases.value, sales.value, inspection) && {
            text: '创建销售',
            main: true,
            run: () => sell(car),
          },
      ].filter((action) => !!action)
    }),
  })
}
export type DealerOrders = ReturnType<typeof useDealerOrders>
