import type { CarChoice, CarModel } from '@/api/carCatalogue'
import type { Market } from '@/api/market'
import { carYears } from '@/common/dates'
import { chooseRow } from '@/composables/asks'
import type { FormRow } from '@/composables/formRows'
import { trading } from '@/config/trading'
import { choose, toast } from '@/frame'
import { me } from '@/session/me'
import { exteriorColorList } from '@/shared/car/cars'
import { licenceFields, NO_LICENCE } from '@/shared/car/form/licence'
import { chooseMerchant } from '@/shared/car/form/useMerchantPlaces'
import { filterGlobalCompanyName, filterGlobalTestingName, TEST_COMPANY_ALL } from '@/shared/inspection/testingNames'

import { type CarStep, changeMarket, changeMerchant, entersStock, isOutside } from './acquisition'
import type { CarLookups } from './useCarStep'

type Row = FormRow<CarStep>

/** Whose purchase it is. */
export function ownerRows(step: CarLookups): Row[] {
  const { record } = step
  async function pickMarket() {
    const market = await choose<Market | null>('/pages/common/seMarketList/seMarketList', { allMarket: 0 })
    if (market) changeMarket(record, market)
  }
  async function pickMerchant() {
    if (!record.marketId) return void toast('请先选择所属市场')
    const merchant = await chooseMerchant(record.marketId)
    if (!merchant || merchant.merchantId === record.merchantId) return
    changeMerchant(record, { merchantId: merchant.merchantId, merchantName: merchant.merchantName })
  }
  return [
    { kind: 'own', label: '收购类型', slot: 'kind' },
    {
      kind: 'pick',
      label: '所属市场',
      key: 'marketName',
      required: true,
      shown: () => !me.marketId,
      pick: pickMarket,
    },
    {
      kind: 'pick',
      label: '所属车商',
      key: 'merchantName',
      required: true,
      shown: () => !me.merchantId,
      pick: pickMerchant,
    },
    {
      kind: 'pick',
      label: '二级车商',
      key: 'secondMerchantName',
      shown: () => trading.secondMerchantMarkets.includes(record.marketId ?? ''),
      pick: step.chooseSecondMerchant,
    },
    {
      kind: 'own',
      label: '清除二级车商',
      slot: 'second',
      shown: () => !!record.secondMerchantId,
    },
    {
      kind: 'pick',
      label: '经销公司',
      key: 'companyId',
      get hint() {
        return step.companies.state === 'empty' ? '暂无，请先加入经销平台' : '请选择经销公司'
      },
      required: true,
      text: ({ companyId }) => step.companies.result?.find((company) => company.companyId === companyId)?.companyName,
      pick: step.chooseCompany,
    },
    { kind: 'own', label: '收购模式', slot: 'mode' },
    {
      kind: 'pick',
      label: '库内车辆',
      hint: '请选择车辆',
      required: true,
      text: ({ vin }) => vin && '重新选择',
      shown: () => !isOutside(record),
      pick: step.chooseStockCar,
    },
  ]
}

/** A car from outside. */
export function carRows({ record, places, takeModel }: CarLookups): Row[] {
  const market = () => record.marketId
  function ready() {
    if (!record.marketId) toast('请先选择所属市场')
    return !!record.marketId
  }
  const isUsed = () => record.isCarType === '1'
  async function pickModel() {
    const model = await choose<CarChoice | null>('/pages/common/sBrandList/sBrandList', { selectType: 1 })
    if (!model) return
    takeModel(model as Partial<CarModel>)
    if (model.brandType) record.brandType = String(model.brandType)
  }
  return [
    {
      kind: 'read',
      label: '识别证件',
      documents: [
        {
          name: '拍行驶证',
          note: '自动填车牌、日期',
          index: 1,
          market,
          ready,
          fill: (reading) => {
            const { licensedAtType: _, forceInsuranceDate: __, ...fields } = licenceFields(reading, record.isCarType)
            return { ...NO_LICENCE, ...fields }
          },
        },
        {
          name: '扫VIN码',
          note: '识别车辆VIN图片',
          index: 2,
          market,
          ready,
          fill: ([plate]) => ({ vin: plate?.value?.toUpperCase() ?? null }),
        },
      ],
    },
    {
      kind: 'choice',
      label: '车辆类型',
      key: 'isCarType',
      options: [
        ['1', '二手车'],
        ['0', '新车'],
      ],
    },
    {
      kind: 'choice',
      label: '车辆种类',
      key: 'passengerCommercialType',
      options: [
        ['0', '乘用\u2ecb'],
        ['1', '商用\u2ecb'],
      ],
    },
    {
      kind: 'choice',
      label: '是否入库',
      key: 'isCarEnterSys',
      options: [
        ['1', '是'],
        ['0', '否'],
      ],
    },
    { kind: 'vin', label: 'VIN码', key: 'vin', hint: '输入车辆VIN', required: true },
    {
      kind: 'pick',
      label: '品牌型号',
      key: 'brandName',
      required: true,
      text: ({ styleName, seriesName }) => styleName || seriesName,
      pick: pickModel,
    },
    {
      kind: 'plate',
      label: '车牌号',
      key: 'currentPlateNumber',
      energy: 'plateState',
      required: true,
      shown: isUsed,
    },
    { kind: 'date', label: '首次上牌时间', key: 'licensedAt', by: 'day', required: true, shown: isUsed, ...carYears() },
    {
      kind: 'date',
      label: '出厂时间',
      key: 'licensedAt',
      by: 'day',
      required: true,
      shown: () => !isUsed(),
      ...carYears(),
    },
    {
      kind: 'list',
      label: '外观颜色',
      key: 'exteriorColor',
      nameKey: 'exteriorColorName',
      options: exteriorColorList.map(({ type, name }) => [type, name] as const),
      required: true,
    },
    { kind: 'number', label: '表显里程', key: 'mileage', unit: '万公里', places: 2, required: true },
    {
      kind: 'pick',
      label: '合同区域',
      key: 'areaName',
      required: true,
      get hint() {
        return places.lacking
      },
      shown: () => entersStock(record),
      pick: () => void places.chooseArea(),
    },
    { kind: 'text', label: '联系人', key: 'linkMan', limit: 20, required: true },
    { kind: 'text', label: '联系电话', key: 'linkPhone', phone: true, limit: 13, required: true },
    { kind: 'own', label: '选择联系人', slot: 'people' },
  ]
}

export const photoRows = ({ record }: CarLookups): Row[] => [
  {
    kind: 'photos',
    label: '车辆照片',
    key: 'coverUrl',
    limit: 18,
    first: true,
    tips: '第一张为封面',
    required: true,
    shown: () => isOutside(record),
  },
  { kind: 'photos', label: '车铭牌照片', key: 'nameplateUrl', limit: 3, required: true },
]

async function pickInspector() {
  const row = await chooseRow('请选择检测公司', TEST_COMPANY_ALL)
  if (row) return { testingCompany: row.id, testAssay: null }
}
async function pickInspection({ testingCompany }: CarStep) {
  const company = TEST_COMPANY_ALL.find(({ id }) => id === testingCompany)
  if (!company) return void toast('请先选择检测公司')
  const row = await chooseRow('请选择检测类型', company.subAssay)
  if (row) return { testAssay: row.id }
}
export const testRows: Row[] = [
  {
    kind: 'pick',
    label: '检测公司',
    key: 'testingCompany',
    text: ({ testingCompany }) => filterGlobalCompanyName(testingCompany),
    pick: pickInspector,
  },
  {
    kind: 'pick',
    label: '检测类型',
    key: 'testAssay',
    text: ({ testingCompany, testAssay }) => filterGlobalTestingName(testingCompany, testAssay),
    pick: pickInspection,
  },
  { kind: 'own', label: '检测报告', slot: 'report' },
]
