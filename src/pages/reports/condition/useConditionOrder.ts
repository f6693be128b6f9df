import { computed, reactive, ref, shallowRef } from 'vue'

import type { CarModel } from '@/api/carCatalogue'
import { type ConditionGoods, getBrandPrice, getConditionBatteryCar } from '@/api/goodsInitialize'
import type { BatteryCar } from '@/api/reportOrders'
import { VIN_LENGTH } from '@/common/typing'
import { loading } from '@/frame'
import { readBrandByVinParams } from '@/pictures/reading'
import { resultOf } from '@/server/request'
import { me } from '@/session/me'
import { getMarketIdGlo } from '@/session/power'
import { carNameFun } from '@/shared/car/carRules'
import { modelDataOf } from '@/shared/car/form/useVinLookup'

import { batteryFields } from '../buying/batteryFields'
import { useModelChoice } from '../buying/useModelChoice'
import {
  getGoodsPriceStrCarCondition,
  isContainChehuihuiInsuranceByObj,
  isContainPenghaiBatteryByObj,
  isContainPenghaiMaintenanceByObj,
} from './reportGoods'

const NO_MODEL = { brandName: null, seriesName: null, styleName: null, brandId: null, styleId: null }
const NO_STYLE = { gearbox: null, fuelType: null, displacement: null, guidingPrice: null }

type Request = Record<string, string | number | null>
type Model = { battery: BatteryCar } | { style: CarModel }

/** An order for goods of a market: what the licence tells of the car, its model, and the price that follows from it. */
export function useConditionOrder(goods: ConditionGoods) {
  const hasMaintenance = isContainPenghaiMaintenanceByObj(goods)
  const hasBattery = isContainPenghaiBatteryByObj(goods)
  const hasCollision = isContainChehuihuiInsuranceByObj(goods)
  const marketId = getMarketIdGlo(goods.marketId)

  const own = (name: string) => (name in goods ? { [name]: (goods[name] ?? null) as string | number | null } : {})
  const request = reactive<Request>({
    orderSource: '0',
    merchantId: me.merchantId,
    userId: null,
    ...['marketId', 'maintenancePrice', 'collisionPrice', 'batteryPrice', 'goodsPrice', 'goodsId', 'goodsName'].reduce(
      (fields, name) => ({ ...fields, ...own(name) }),
      {},
    ),
    vin: null,
    vehicleLicense: null,
    vehicleFront: null,
    engineNo: null,
    licensePlate: null,
    ...NO_MODEL,
    ...NO_STYLE,
    ...batteryFields(),
    brand: null,
  })

  /** What the maintenance records of this brand and series cost. */
  const brandPrice = ref<number>()
  const price = computed(() => {
    if (!hasMaintenance) return Number(goods.goodsPrice) || null
    if (!brandPrice.value) return null
    return Math.round((brandPrice.value + (Number(goods.goodsPrice) || 0)) * 100) / 100
  })
  const priceText = computed(() =>
    hasMaintenance && brandPrice.value === undefined ? getGoodsPriceStrCarCondition(goods) : price.value,
  )

  const taken = shallowRef<Model>()
  async function take(model: Model | undefined) {
    taken.value = model
    brandPrice.value = undefined
    Object.assign(request, NO_MODEL, NO_STYLE, batteryFields(), { brand: null })
    if (!model) return
    if ('battery' in model) {
      const { brand = null, carName = null } = model.battery
      Object.assign(request, batteryFields(model.battery), { brand, brandName: brand, seriesName: carName })
    } else {
      const { brandName, seriesName, styleName, brandId, styleId } = model.style
      Object.assign(request, { brandName, seriesName, styleName, brandId, styleId })
    }
    if (hasMaintenance) await Promise.all([askPrice(model), askStyle(model)])
  }
  /** Answers for a former model are dropped. */
  async function askPrice(model: Model) {
    const { brandName, seriesName } = request
    if (!brandName) return
    loading()
    const found = resultOf(
      await getBrandPrice({ brandName: String(brandName), seriesName: seriesName as string | null }),
    )
    const price = parseFloat(String(found?.goodsPrice))
    if (taken.value === model && !Number.isNaN(price)) brandPrice.value = price
  }
  async function askStyle(model: Model) {
    const data = 'style' in model && (await modelDataOf(model.style))
    if (!data || taken.value !== model) return
    const { abbreviation, fuelForm, displacementL, newCarGuidePriceCents } = data
    Object.assign(request, {
      gearbox: abbreviation ?? null,
      fuelType: fuelForm ?? null,
      displacement: displacementL ?? null,
      guidingPrice: newCarGuidePriceCents ?? null,
    })
  }

  const choice = useModelChoice<Model>({
    vin: () => request.vin as string | null,
    async ask(vin) {
      if (!hasBattery) return (await readBrandByVinParams(vin, '未识别到车型', marketId))?.map((style) => ({ style }))
      loading()
      return resultOf(await getConditionBatteryCar(vin))?.map((battery) => ({ battery }))
    },
    label: (model) => ('battery' in model ? (model.battery.carName ?? '') : carNameFun(model.style)),
    taken: (model) => void take(model),
  })

  type Check = readonly [given: unknown, text: string]
  const checks = (): Check[] => {
    const priced: Check = [price.value, '未识别到价格']
    return [
      [request.vin, '未识别到车架号'],
      [String(request.vin).length === VIN_LENGTH, '车架号格式不正确'],
      [request.vehicleLicense, '请上传行驶证照片'],
      ...(hasMaintenance ? [] : [priced]),
      ...(hasCollision ? [[request.vehicleFront, '请上传车辆照片'] as const] : []),
      ...(hasMaintenance
        ? [
            [request.licensePlate, '未识别出车牌号'] as const,
            [request.engineNo, '未识别出发动机号'] as const,
            [request.brandName, '未识别出车架号对应品牌车型'] as const,
            [request.seriesName, '未识别出车架号对应品牌车型(seriesName)'] as const,
            // It depends on the model.
            priced,
          ]
        : []),
    ]
  }
  /** The order as it goes to its payment. */
  const complete = () => ({
    ...request,
    goodsPrice: price.value,
    ...(hasMaintenance && goods.goodsType === '0' && { maintenancePrice: brandPrice.value }),
  })

  return { request, hasCollision, marketId, priceText, choice, checks, complete }
}
