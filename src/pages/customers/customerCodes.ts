import { type Codes, nameOf } from '@/common/codes'
import { listOf } from '@/composables/formRows'

export const GRADES: Codes = [
  ['0', 'H'],
  ['1', 'A'],
  ['2', 'B'],
  ['3', 'C'],
  ['4', 'N'],
]
/** Days until the next contact, by grade. */
export const GRADE_DAYS = [1, 3, 5, 30, 5]

/** What the latest contact came to. */
export const STATUS: Codes = [
  ['0', '未跟进'],
  ['1', '跟进中'],
  ['2', '已无效'],
  ['3', '已战败'],
  ['4', '已成交'],
]
/** The colour of a status, as text. */
export const STATUS_COLORS = ['var(--text)', 'var(--brand-text)', 'var(--text-hint)', 'var(--refused)', 'var(--done)']

export const SOURCES: Codes = [
  ['0', '网络集客'],
  ['1', '直接到店'],
  ['2', '朋友介绍'],
  ['3', '线下活动'],
  ['4', '主动开拓'],
  ['5', '老客户'],
  ['6', '其他'],
]
export const SEXES: Codes = [
  ['0', '男'],
  ['1', '女'],
]
export const WAYS: Codes = [
  ['0', '到店'],
  ['1', '电话'],
  ['2', '短信'],
  ['3', '微信'],
]
export const PAYMENTS: Codes = [
  ['0', '分期'],
  ['1', '全款'],
]
export const SWITCH: Codes = [
  ['1', '是'],
  ['0', '否'],
]

export const AGES = ['不限', '1年内', '1-3年', '3-5年', '5-8年', '8-10年', '10年以上']
/** Stored as these texts, rare characters included. */
export const BODIES = [
  '微型车',
  '⼩型⻋',
  '紧凑型',
  '中型⻋',
  '中⼤型',
  '⼤型⻋',
  'MPV',
  'SUV',
  '跑⻋',
  '⽪卡',
  '微⾯',
  '电动⻋',
]
export const NO_AREA = '暂⽆意向区域⻋位个'

// The texts of single codes; nothing for none and for unknown ones.
export const dataGrade = (code: unknown) => nameOf(GRADES, code)
export const dataStatus = (code: unknown) => nameOf(STATUS, code)
export const dataSource = (code: unknown) => nameOf(SOURCES, code)
export const dataSex = (code: unknown) => ({ 0: '先生', 1: '女士' })[String(code)]
export const itemMethod = (code: unknown) => nameOf(WAYS, code)
/** The parts of a text that is joined by commas. */
export const dataStr = listOf
