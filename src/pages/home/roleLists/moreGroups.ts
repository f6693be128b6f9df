import type { CarQuery } from '@/api/car'
import { type Codes } from '@/common/codes'
import type { FilterGroup } from '@/components/list/FilterPage.vue'
import {
  APPROVAL_STATES,
  ENERGY,
  FREEZERS,
  PLEDGED,
  SOLD,
  STOCK_AGES,
  SYNC_STATES,
  TESTING_KINDS,
  TESTING_STATES,
  YES_NO,
} from '@/shared/car/carCodes'
import { screenCarStateFilter } from '@/shared/car/carRules'
import { CAR_GROUPS } from '@/shared/car/list/carFilterGroups'
import type { StockFilterAsk } from '@/shared/car/list/useStockFilters'
import { testingNameState } from '@/shared/inspection/testingNames'

const ALL = ['', '全部'] as const
/** Kinds that came later; the others carry the names that filters have always had for them. */
const NEWER_KINDS: Codes = Array.from({ length: 21 }, (_, index) => String(index + 24)).map((code) => [
  code,
  testingNameState[code]!,
])
const MORE_OPTIONS: Partial<Record<keyof CarQuery, Codes>> = {
  testAssayMany: [...TESTING_KINDS, ...NEWER_KINDS],
  testTypeMany: [...TESTING_STATES, ['0', '检测中'], ['7', '检测待审核'], ['8', '检测审核驳回'], ['9', '检测待分配']],
}

const ALL_STATES = [...'301245']
/** The approval states of the ticked stock states, and those of cards and payments where the market has them. */
function approvals({ states, config }: Partial<StockFilterAsk>): Codes {
  const codes = [
    ...screenCarStateFilter(states?.length ? states : ALL_STATES).filter((code) => /\d/.test(code)),
    ...(config?.isCardOpen === '1' ? '9A' : ''),
    ...(config?.isPaymentExamine === '1' ? 'BCD' : ''),
  ]
  return codes.map((code) => [code, APPROVAL_STATES[code]!.label])
}

/** All filters of the car list, without those that its market has no use for. */
export function moreGroups(ask: Partial<StockFilterAsk>, areas: Codes): FilterGroup<CarQuery>[] {
  const { query, config, cardTypes = [] } = ask
  const bindsKinds = config?.isCardOpen === '1' && config.isTestCardOpen === '1' && !!query?.marketId
  const groups: FilterGroup<CarQuery>[] = [
    { title: '审核状态', key: 'examineState', options: approvals(ask) },
    { title: '绑卡类型', key: 'cardTypeId', options: bindsKinds ? cardTypes : [] },
    { title: '交易状态', key: 'soldStatus', options: SOLD },
    { title: '车辆能源类型', key: 'energyCarType', options: [ALL, ...ENERGY] },
    { title: '黑名单车', key: 'blackCar', options: YES_NO },
    ...CAR_GROUPS.map((group) => ({ ...group, options: MORE_OPTIONS[group.key] ?? group.options })),
    { title: '库龄周期', key: 'ageStr', options: STOCK_AGES },
    { title: '质押状态', key: 'pledgeState', options: [ALL, ...PLEDGED] },
    { title: '冻结渠道', key: 'freezeSource', options: [ALL, ...FREEZERS] },
    { title: '区域', key: 'areaId', options: areas },
    { title: '车源同步状态', key: 'carSynchroState', options: [ALL, ...SYNC_STATES] },
  ]
  return groups.filter(
    ({ key, options }) => options.length && (key !== 'indicatorsVerifyStatus' || config?.isIndexControlSystem !== '0'),
  )
}
