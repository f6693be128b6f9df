import { aboveMarkets, agencySide, btnQx, marketSide, merchantSide, somePower } from '@/session/power'

type Entry = [name: string, right: string, block: string]

/** The areas in their order. Their keys begin the rights of their entries. */
const AREAS = [
  ['库存', 'inventory'],
  ['经营', 'operation'],
  ['检测', 'detection'],
  ['库融', 'libFinance'],
  ['营销', 'marketing'],
  ['批售', 'wholesale'],
] as const

const MARKETING_AND_WHOLESALE: Entry[] = [
  ['微店数据统计', 'marketing:microShopDataStat', 'microShopDataStat'],
  ['⻋辆热度统计', 'marketing:carHotStatInMarketing', 'carHotStatInMarketing'],
  ['车商微店统计', 'marketing:merchantMicroShopStat', 'merchantMicroShopStat'],
  ['批售车统计', 'wholesale:wholesaleCarStat', 'wholesaleCarStat'],
  ['运营数据统计', 'wholesale:operateDataStat', 'operateDataStat'],
  ['埋点数据统计', 'wholesale:buridPointsDataStat', 'buridPointsDataStat'],
  ['⻋辆热度统计', 'wholesale:carHotStat', 'carHotStat'],
]
const MARKET: Entry[] = [
  ['市场满库率统计', 'inventory:marketFullLibStat', 'LibaryfullSta'],
  ['在库车辆统计', 'inventory:invenVehicleStat', 'ZaiKuCarSta'],
  ['出入库统计', 'inventory:outInLibStat', 'ChuRuKuSta'],
  ['在库车分析', 'inventory:invenVehicleAnalysis', 'ZaiKuAnalyse'],
  ['车商统计', 'inventory:vehicleDealerStat', 'MechanSta'],
  ['市场经营数据', 'operation:marketOperateData', 'MarketManage'],
  ['过户统计', 'operation:transferAnalysis', 'TransferStatis'],
  ['过户⻋源流向', 'operation:transferCarSourceFlow', 'transferCarSourceFlow'],
  ['增值业务统计', 'operation:addedBusinessStat', 'AppreSta'],
  ['出库车分析', 'operation:outVehicleAnalysis', 'chuRuAnalyse'],
  ['车商统计', 'operation:vehicleDealerStat', 'mechantSta'],
  ['市场检测数据', 'detection:marketDetectionData', 'marketDetection'],
  ['认证出库统计', 'detection:authOutLibStat', 'authOutAnalyse'],
  ['车商统计', 'detection:vehicleDealerStat', 'dealerStatics'],
  ['检测师统计', 'detection:detectorStat', 'detectorStatics'],
  ['市场库融数据', 'libFinance:marketLibFinanceData', 'marketLibData'],
  ['车商统计', 'libFinance:vehicleDealerStat', 'dealerStaticsLib'],
  ...MARKETING_AND_WHOLESALE,
]
const DEALER: Entry[] = [
  ['在库车统计', 'inventory:invenVehicleStat', 'ZaiKuCarStaMerchan'],
  ['在库车分析', 'inventory:invenVehicleAnalysis', 'ZaiKuAnalyseMerchan'],
  ['出入库统计', 'inventory:outInLibStat', 'ChuRuKuStaMerchan'],
  ['经营数据统计', 'operation:operationDataStat', 'operateDataStatics'],
  ['过户统计', 'operation:transferAnalysis', 'TransferStatisMerchan'],
  ['出库车分析', 'operation:outVehicleAnalysis', 'chuRuAnalyseMerchan'],
  ['车辆检测数据', 'detection:vehicleDetectionData', 'vehicleDetectData'],
  ['认证出库统计', 'detection:authOutLibStat', 'authOutAnalyseMerchan'],
  ['车辆库融数据', 'libFinance:vehicleLibFinanceData', 'vehicleLibDataMerchan'],
  ...MARKETING_AND_WHOLESALE,
]
const INSPECTOR: Entry[] = [
  ['检测车辆数据', 'detection:vehicleDetectionData', 'detectVehicleDataDetector'],
  ['检测师统计', 'detection:detectorStat', 'detectorStaticsDetector'],
]
const AGENCY: Entry[] = [['过户统计', 'operation:transferAnalysis', 'transStaticsAgenda']]

function entriesOfRole() {
  if (marketSide() || aboveMarkets()) return MARKET
  if (merchantSide()) return DEALER
  if (somePower('inspector')) return INSPECTOR
  return agencySide() ? AGENCY : []
}

export interface StatArea {
  name: string
  entries: { name: string; block: string }[]
}
const may = (right: string) => btnQx(`statisticsData:${right}`)

/** What the user may open. An area may be left without entries: it keeps its tab. */
export function areasOfUser(): StatArea[] {
  const all = entriesOfRole()
  return AREAS.map(([name, key]) => ({ name, key, own: all.filter(([, right]) => right.startsWith(`${key}:`)) }))
    .filter(({ key, own }) => own.length && may(key))
    .map(({ name, own }) => ({
      name,
      entries: own.filter(([, right]) => may(right)).map(([entry, , block]) => ({ name: entry, block })),
    }))
}
