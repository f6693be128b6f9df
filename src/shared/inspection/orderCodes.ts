import type { Tone } from '@/components/StateTag.vue'

type Choices = readonly (readonly [code: string | null, name: string])[]

export const ORDERSTATEFILELIST = [
  ['0', '正常订单'],
  ['1', '上传订单'],
] as const
/** As filters offer them. Codes 7 and 21 share a name and are two kinds. */
export const TESTTYPELIST: Choices = [
  [null, '全部类型'],
  ...(
    '一次检 初检 复检 阳光包检 新三包检 性能检 基础检 标准检 专业检 延保检 三非检测 精细检测 豪车检测 事故排查检测 ' +
    '豪车事故检测 深度检测 全车精细检测普通版 全车精细检测增强版 豪车检 超豪车检 基础检 质保检 深度检 豪车全况检 ' +
    '事故排查初检 豪车标准车况初检 豪车动力三包初检 豪车全车全况初检 事故排查复检 豪车标准车况复检 豪车动力三包复检 ' +
    '豪车全车全况复检'
  )
    .split(' ')
    .map((name, index) => [String(index + 1), name] as const),
]
export const ORDERRESULTLIST: Choices = [
  [null, '全部状态'],
  ['0', '检测中'],
  ['1', '待检测'],
  ['2', '检测通过'],
  ['3', '检测不通过'],
  ['4', '检测取消'],
  ['5', '检测超期'],
  ['6', '未检测'],
  ['7', '待审核'],
  ['8', '审核驳回'],
  ['9', '待分配'],
]
/** Of the audit of an uploaded report. */
export const ORDERRESULTLIST_UPLOAD: Choices = [
  [null, '全部状态'],
  ['0', '待审核'],
  ['1', '审核通过'],
  ['2', '审核驳回'],
]

interface Judged {
  orderResultTesting: string
  isUploadTestReport?: string | null
  auditStatus?: string | null
}
/** A report that was uploaded by hand is audited instead of inspected. */
export const isUploaded = ({ isUploadTestReport }: Judged) => isUploadTestReport === '1'

const TONES: Record<string, Tone> = { 0: 'notice', 1: 'waiting', 2: 'done', 3: 'refused', 7: 'waiting', 8: 'refused' }
const AUDIT_TONES: Record<string, Tone> = { 0: 'waiting', 1: 'done', 2: 'refused' }
/** The state of an order in words and colour. */
export function orderState(order: Judged) {
  const { orderResultTesting: code, auditStatus } = order
  const named = (list: Choices, wanted: unknown) => list.find(([known]) => known && known === wanted)?.[1]
  const audit = isUploaded(order) ? named(ORDERRESULTLIST_UPLOAD, auditStatus) : undefined
  if (audit) return { text: audit, tone: AUDIT_TONES[auditStatus!] }
  const text = isUploaded(order) && code === '2' ? '审核通过' : named(ORDERRESULTLIST, code)
  return { text, tone: TONES[code] }
}

/** Which balance pays for an order. */
export const PAYMENT_WAYS: Record<string, string> = { 0: '实充金额', 1: '赠送金额', 2: '优先实充', 3: '优先赠送' }
