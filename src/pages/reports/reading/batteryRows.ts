import { verifyFunc } from '@/common/checks'

type Values = Record<string, unknown>

/** One line of a report: where its value stands, what it is measured in, and from where on it stands out. */
export interface ReportRow {
  label: string
  /** Of the test results; with "car." of the model. Without one the source never tells. */
  field?: string
  unit?: string
  note?: string
  above?: number
  below?: number
  /** Of a range such as 20-35 this part counts. */
  part?: 0 | 1
  /** Stays empty when the source does not tell. */
  blank?: boolean
}
export interface ReportSection {
  title: string
  /** Two lines side by side. */
  pairs?: boolean
  rows: ReportRow[]
}

type Line = [label: string, field?: string, unit?: string, more?: Omit<ReportRow, 'label' | 'field' | 'unit'>]
const rows = (...lines: Line[]): ReportRow[] =>
  lines.map(([label, field, unit, more]) => ({ label, field, unit, ...more }))

const WARM = { note: '（参考值5-35°C）', above: 35, below: 5 }
export const SECTIONS: ReportSection[] = [
  {
    title: '车辆基本信息',
    pairs: true,
    rows: rows(
      ['上市时间', 'car.time_to_market'],
      ['指导价', 'guidingPrice', '万'],
      ['驱动方式', 'car.drivingMode'],
      ['纯电续航', 'car.Electric_mustMileageconstant', 'km'],
      ['补能方式', 'car.chongdianfangshi'],
      ['能源类型', 'car.fuelType'],
      ['自动驾驶级别', 'car.Auxiliary_driving_level'],
      ['OTA升级', 'car.OTA_Upgrades'],
    ),
  },
  {
    title: '电动机基本信息',
    pairs: true,
    rows: rows(
      ['电动机类型', 'motorType'],
      ['驱动电机数', 'car.Electric_number'],
      ['电机布局', 'car.Electric_position'],
      ['综合功率', 'car.System_comprehensive_power', 'kW'],
      ['综合扭矩', 'car.System_comprehensive_torque', 'N·m'],
    ),
  },
  {
    title: '电控系统基本信息',
    pairs: true,
    rows: rows(
      ['快充时间', 'car.Electric_Fast_chargetime', 'h'],
      ['慢充时间', 'car.Electric_Normalchargingtime', 'h'],
      ['快充电量占比', 'fastratio', '%'],
      ['电池预热系统'],
    ),
  },
  {
    title: '电池基本信息',
    rows: rows(
      ['电池厂商', 'batterymanufacturer', '', { blank: true }],
      ['电池编码', 'packcode'],
      ['电池生产日期', 'batterydate'],
      ['电池质保期', 'batteryWarranty'],
      ['质保期理论循环次数', 'theoreticalChargeCount', '次'],
      ['标称电池容量', 'ratecapacity', 'Ah'],
      ['标称续航里程', 'ratemileage', 'km'],
      ['系统标称能量', 'nominalenergy', 'kWh'],
    ),
  },
  {
    title: '电池充放电信息',
    rows: rows(
      ['首次充电时间', 'firstchargedate'],
      ['最后一次充电时间', 'latestChargeDate'],
      ['总充电次数', 'totalcharge', '次'],
      ['总充电量', 'totalChargeQuantity', 'kwh', { note: '（参考值0-350）' }],
      ['循环次数', 'totalchargesoc', '次'],
      ['快充次数', 'fastchargecount', '次', { note: '（参考值0-240）', above: 240 }],
      ['快充次数占比', 'fastratio', '%', { note: '（参考值0-30%）', above: 30 }],
      ['快充平均每次充电时长', undefined, '分钟'],
      ['慢充次数', 'slowchargecount', '次'],
      ['慢充平均每次充电时长', undefined, '分钟'],
      ['次均冲入电量', 'chasocavg', '%', { note: '（参考值0-65%）', above: 65, blank: true }],
      ['充电起始电量（高频）', 'chastartsoc', '%', { note: '（参考值>40%）', below: 40, part: 1 }],
      ['充电截⽌电量（高频）', 'chaendsoc', '%', { note: '（参考值<25%）', above: 25, part: 0 }],
      ['最高充电温度', 'chamaxtempmean', '°C', WARM],
      ['最低充电温度', 'chaMinTempMean', '°C', WARM],
      ['充电电芯平均压差', 'chaVoltDiffMean', 'mv', { note: '（参考值3-30mv）', above: 30 }],
    ),
  },
  {
    title: '车辆行驶信息',
    rows: rows(
      ['首次行驶时间', 'firstDrivingDate'],
      ['最近一次行驶时间', 'lastDrivingDate'],
      ['表显行驶里程', 'displaymileage', 'km'],
      ['年均行驶里程', 'yearAvgMileage', 'km'],
      ['日均行驶时长', 'averageDailyDriveHour', '小时'],
      ['行车起始电量（高频）', 'driveStartSoc', '%'],
      ['行车截止电量（高频）', 'driveEndSoc', '%', { note: '（参考值>85%）', below: 85 }],
      ['行驶最高温度平均', 'drivemaxtempmean', '°C', WARM],
      ['行驶最低温度平均', 'drivemintempmean', '°C', WARM],
      ['舒适温度运行占比', 'optimumTempPro', '%', { note: '（参考值>80%）', below: 80 }],
    ),
  },
]

/** Read from the first field to the last around the chart, beginning at its top. */
export const SCORES = [
  ['内阻', 'internalResistanceScore'],
  ['电压一致性', 'voltConsistenceScore'],
  ['自放电率', 'selfDischargeRateScore'],
  ['容量', 'volumescore'],
  ['温度一致性', 'temperatureConsistenceScore'],
] as const
/** The same as lines, in an order of their own. */
export const SCORE_LINES = [0, 3, 2, 4, 1].map((place) => SCORES[place]!)

export const LEVELS = [
  ['一级故障水平', 'abnormalA'],
  ['二级故障水平', 'abnormalb'],
  ['三级故障水平', 'abnormalc'],
  ['热管理水平', 'batteryThermalManage'],
  ['电压管理水平', 'voltManage'],
  ['电量管理水平', 'powerManage'],
  ['电压一致性管理水平', 'voltconsistmanage'],
  ['绝缘管理水平', 'insulatemanage'],
  ['DC-DC管理水平', 'dcdcmanage'],
  ['电机热管理水平', 'motorThermalManage'],
  ['其他管理水平', 'otherManage'],
] as const

export const shown = (value: unknown) => (verifyFunc(value) ? '-' : String(value as string))
export const valueOf = ({ field, blank }: ReportRow, report: Values, car: Values) => {
  const value = field?.startsWith('car.') ? car[field.slice(4)] : report[field ?? '']
  return blank && verifyFunc(value) ? '' : shown(value)
}

/** On which side of its limits a value lies. */
export function markOf({ above, below, part }: ReportRow, value: unknown): 'above' | 'below' | undefined {
  if (verifyFunc(value)) return
  const counted = (part !== undefined && typeof value === 'string' && value.split('-')[part]) || value
  if (above !== undefined && Number(counted) > above) return 'above'
  if (below !== undefined && Number(counted) < below) return 'below'
}

export type Grade = readonly [text: string, tone: 'top' | 'middle' | 'low']
export function gradeOf(score: unknown): Grade {
  if (verifyFunc(score)) return ['-', 'low']
  return Number(score) > 9.5 ? ['优秀', 'top'] : Number(score) < 8.5 ? ['一般', 'low'] : ['良好', 'middle']
}

/** How often something was reported, against the average of cars of the same model. */
export function levelOf(level: unknown): { text: string; grade?: Grade } {
  const times = Number(level)
  if (level === undefined || level === null || level === '' || level === 'null' || !(times >= 0)) return { text: '-' }
  if (times === 0) return { text: '观测期内无故障报警', grade: ['优秀', 'top'] }
  if (times === 1) return { text: '报警等于同车型均值', grade: ['良好', 'middle'] }
  return { text: `报警是同车型均值${String(level as string)}倍`, grade: times < 1 ? ['一般', 'low'] : ['较差', 'low'] }
}

/** By how many percent the range has changed since the car was new. */
export function rangeChange({ referenceEndurance, ratemileage }: Values) {
  if (verifyFunc(referenceEndurance) || !Number(ratemileage)) return 0
  const [now, then] = [Number(referenceEndurance), Number(ratemileage)]
  return Math.round(((now - then) / then) * 1000) / 10 || 0
}
