import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue'

import { type Car, getCarInfo } from '@/api/car'
import type { Valuation } from '@/api/jzg'
import { useRecord } from '@/composables/useRecord'
import { emitEvent } from '@/frame'
import { power } from '@/session/power'
import { certificationResult } from '@/shared/inspection/certification'
import { type MarketRules, marketRules } from '@/shared/market/marketRules'
import { getGlobalRouteLabels, getGlobalRouteLastLabel } from '@/shared/menu/navigationLog'
import { setDailyLogNew } from '@/shared/menu/usageLog'
import { useService } from '@/store'

import { bannerList, carNameFun } from '../carRules'
import { ageDate, suggestedPrice } from '../suggestedPrice'
import type { AuditRules } from './stockRights'

declare module '@/frame/events' {
  interface AppEvents {
    /** A detail has read its car: the row in the lists below shows the same. */
    carRead: Car
  }
}

/** What a detail is opened with. Lists know the rules of the market, other openers do not. */
export interface CarDetailQuery extends AuditRules {
  id: string
  /** "1" when a due insurance led here, "2" when a due annual inspection did. */
  renewalInspectionType?: string
}

interface DetailSettings {
  read?: typeof getCarInfo
  /** Reads what the market has switched on, and what the car is worth where it shows that. */
  market?: boolean
  /** Runs with the first record that comes. */
  first?: (car: Car) => void
}

/** One stock car with all that its detail shows: read again whenever the page comes to the front. */
export function useCarDetail(query: CarDetailQuery, { read = getCarInfo, market = true, first }: DetailSettings = {}) {
  const { id, renewalInspectionType, isInExamine, isOutExamine, isShelfExamine } = query
  const ofMarket = shallowRef<MarketRules>()
  const ruled = (name: keyof AuditRules) => query[name] || ofMarket.value?.switches[name] || undefined
  const rules: AuditRules = {
    get isInExamine() {
      return ruled('isInExamine')
    },
    get isOutExamine() {
      return ruled('isOutExamine')
    },
    get isShelfExamine() {
      return ruled('isShelfExamine')
    },
  }
  const summary = shallowRef<Awaited<ReturnType<typeof certificationResult>>>()
  const settings = computed(() => (market && ofMarket.value?.switches) || useService().serviceDetailed)

  async function readSummary({ testingCompany, orderSn, firstTesting }: Car) {
    if (testingCompany === '1' && orderSn && ['2', '3'].includes(firstTesting ?? ''))
      summary.value = await certificationResult(orderSn)
  }

  /** The way to the page is known a moment after it has opened. */
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  function logVisit(car: Car) {
    timer = setTimeout(() => {
      const [labels, name] = [getGlobalRouteLabels(), getGlobalRouteLastLabel()]
      if (!labels || !name) return
      const flags = [isInExamine, isOutExamine, isShelfExamine].map((flag) => flag ?? '')
      setDailyLogNew({
        name,
        title: `${labels}-${carNameFun(car)}`,
        type: '0',
        url: `app:/pages/carAdmin/carAction/carInfo/carInfo?id=${id}&isInExamine=${flags[0]}&isOutExamine=${flags[1]}&isShelfExamine=${flags[2]}`,
        id,
        wholesaleType: car.isWholesaleSale === '1' ? '1' : '0',
        marketId: car.marketId,
        merchantId: car.merchantId || car.relationId,
        everyRole: true,
      })
    }, 400)
  }

  let seen = false
  const detail = useRecord<Car>(() => read({ id, renewalInspectionType: renewalInspectionType || null }), {
    onShow: true,
    then(car) {
      emitEvent('carRead', car)
      void readSummary(car)
      if (seen) return
      seen = true
      logVisit(car)
      ofMarket.value = marketRules(car.marketId)
      first?.(car)
    },
  })

  const showsPrice = computed(() => market && settings.value.openSysSugPrice === '1')
  const valuation = shallowRef<Valuation>()
  /** What the price depends on. */
  const valued = computed(() => {
    const { record: car } = detail
    if (!car || !showsPrice.value) return ''
    return [ageDate(car), car.mileage, car.vin, car.marketId, car.styleId].join()
  })
  watch(valued, async (key) => {
    const car = detail.record
    if (!key || !car) return
    valuation.value = (await suggestedPrice(car, ageDate(car))) ?? valuation.value
  })

  return reactive({
    car: computed(() => detail.record),
    state: computed(() => detail.state),
    reload: detail.reload,
    pictures: computed(() => (detail.record ? bannerList(detail.record, power('merchan')) : [])),
    rules,
    settings,
    summary,
    showsPrice,
    /** In units of ten thousand yuan. */
    price: computed(() => valuation.value?.b2CPrices?.b),
  })
}
export type CarDetail = ReturnType<typeof useCarDetail>
