import { type State, states } from '@/common/codes'
import { config } from '@/config'

/** A product of the car-report shop, or an order for one. */
export interface ReportGoods {
  /** "1" collision record, "2" maintenance record, "3" battery health, "0" a package. */
  goodsType?: string | null
  /** The vendor; "3" for a package of several. */
  goodsSource?: string | null
  /** The parts of a package, as JSON text. */
  subType?: string | null
  goodsPrice?: string | number | null
  [field: string]: unknown
}

/** "0" done, "1" failed, absent while it runs. */
type Outcome = string | null
export interface ReportOrder extends ReportGoods {
  orderId?: string
  orderStatus?: string | null
  /** The payment number. */
  serialNumberOther?: string | null
  reportFormat?: string | null
  collisionResult?: Outcome
  maintenanceResult?: Outcome
  batteryResult?: Outcome
  collisionReport?: string | null
  maintenanceReport?: string | null
  batteryReport?: string | null
  /** "1": a refund is possible. */
  backSerialNumber?: string | null
  collisionBackSerialNumber?: string | null
  maintenanceBackSerialNumber?: string | null
  batteryBackSerialNumber?: string | null
}

interface Part {
  subType: string
  reportAddress?: string | null
  goodsSource?: string
  reportFormat?: string | null
}

/** The three reports: their name, their code as single goods, the beginning of their fields in an order. */
const REPORTS = [
  { label: '碰撞记录', goodsType: '1', field: 'collision' },
  { label: '维保记录', goodsType: '2', field: 'maintenance' },
  { label: '电池健康', goodsType: '3', field: 'battery' },
] as const

export function parts(goods: ReportGoods | null | undefined): Part[] {
  try {
    const list: unknown = JSON.parse(goods?.subType ?? '[]')
    return Array.isArray(list) ? (list as Part[]) : []
  } catch {
    return []
  }
}

const isPackage = (goods: ReportGoods) => goods.goodsSource === '3' || goods.goodsType === '0'
const hasPart = (goods: ReportGoods, vendor: string, name: string) =>
  isPackage(goods) && parts(goods).some((part) => part.goodsSource === vendor && part.subType === name)

export const isContainPenghaiMaintenanceByObj = (goods?: ReportGoods | null) =>
  !!goods && ((goods.goodsSource === '1' && goods.goodsType === '2') || hasPart(goods, '1', '维保记录'))

export const isContainPenghaiBatteryByObj = (goods?: ReportGoods | null) =>
  !!goods && ((goods.goodsSource === '1' && goods.goodsType === '3') || hasPart(goods, '1', '电池健康'))

export const isContainChehuihuiInsuranceByObj = (goods?: ReportGoods | null) =>
  !!goods && (goods.goodsSource === '2' || hasPart(goods, '2', '碰撞记录'))

/** Maintenance reports cost more for some brands, so theirs is a starting price. */
export const getGoodsPriceStrCarCondition = (goods?: ReportGoods | null) =>
  isContainPenghaiMaintenanceByObj(goods) ? `${goods?.goodsPrice || config.minPenghaiPrice}起` : goods?.goodsPrice

/** "0" to be paid, "1" running, "2" done, "3" cancelled. */
export function formateStatusByObj(order?: ReportOrder | null) {
  const status = order?.orderStatus
  if (status === '0') return order?.serialNumberOther ? '0' : '3'
  return status === '1' || status === '2' || status === '3' ? status : null
}

/** A refund is offered for a failed report that can be given back. */
export function isShowRefund(order?: ReportOrder | null) {
  if (!order) return false
  const names = parts(order).map((part) => part.subType)
  return REPORTS.some(({ label, goodsType, field }) => {
    if (order[`${field}Result`] !== '1') return false
    if (order.goodsType === goodsType) return order.backSerialNumber === '1'
    return order.goodsType === '0' && names.includes(label) && order[`${field}BackSerialNumber`] === '1'
  })
}

export interface ReportResult {
  label: string
  /** 0 none yet, 1 done, 2 failed. */
  status?: 0 | 1 | 2
  reportUrl?: string | null
  /** "100": the address is a route of the app; otherwise the kind for `openReportByUrl`. */
  reportType?: string
}

/** The reports of an order and how far each has come. */
export function getArrGoodsResult(order?: ReportOrder | null): ReportResult[] {
  if (!order) return []
  const wanted =
    order.goodsType === '0'
      ? parts(order).map((part) => ({ report: REPORTS.find(({ label }) => label === part.subType), part }))
      : [{ report: REPORTS.find(({ goodsType }) => goodsType === order.goodsType), part: order }]
  return wanted.flatMap(({ report, part }) => {
    if (!report) return []
    const { label, field } = report
    const outcome = order[`${field}Result`]
    if (!outcome) return { label, status: 0 } as ReportResult
    if (outcome !== '0') return { label, status: outcome === '1' ? 2 : undefined } as ReportResult
    if (field !== 'collision' && order.goodsSource === '1') {
      const reportUrl = `/pages/loosInsurance/carConditionPage/reportPages/${field}ReportPage?orderId=${order.orderId}`
      return { label, status: 1, reportUrl, reportType: '100' }
    }
    return {
      label,
      status: 1,
      reportUrl: order[`${field}Report`],
      ...(part.reportFormat && { reportType: part.reportFormat }),
    }
  })
}

/** A report that shows what a goods delivers. */
export interface Sample {
  label: string
  address: string
  /** How it opens; without one it does not. */
  format?: string | null
}
type Sampled = ReportGoods & { goodsName?: string | null; reportAddress?: string | null; reportFormat?: string | null }
/** A goods shows its own sample, else those of its parts. */
export const samplesOf = (goods: Sampled): Sample[] =>
  goods.reportAddress
    ? [{ label: goods.goodsName ?? '', address: goods.reportAddress, format: goods.reportFormat }]
    : parts(goods).flatMap(({ subType, reportAddress: address, reportFormat: format }) =>
        address ? [{ label: `${goods.goodsName ?? ''}(${subType})`, address, format }] : [],
      )

export const CONDITION_STATES = states({
  0: ['待付款', 'waiting'],
  1: ['查询中', 'notice'],
  2: ['已完成', 'done'],
  3: ['已取消', 'idle'],
})
export const conditionState = (order?: ReportOrder | null): State =>
  CONDITION_STATES[formateStatusByObj(order) ?? ''] ?? { label: '暂无订单状态', tone: 'idle' }

export type ConditionAction = 'payorder' | 'cancel' | 'delete' | 'refundAction'
/** What the state of an order allows. */
export function conditionActions(order: ReportOrder): ConditionAction[] {
  const status = formateStatusByObj(order)
  if (status === '0') return ['payorder', 'cancel']
  return [...(status === '3' ? (['delete'] as const) : []), ...(isShowRefund(order) ? (['refundAction'] as const) : [])]
}
