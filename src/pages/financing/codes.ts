import { type Codes, type State, states } from '@/common/codes'
import { filterBankCode } from '@/common/money'

type Tone = State['tone']
/** How pages call the audit of a loan; each has its own words for the same codes. */
const NAMINGS = ['one', 'two', 'card', 'change', 'changeTwo'] as const
/** one, two: filters and details of markets that review once or twice. The last two: the details of a pledge change. */
export type Naming = (typeof NAMINGS)[number]

const AUDITS: readonly (readonly [code: string, tone: Tone, names: readonly string[]])[] = [
  ['0', 'waiting', ['待核价', '待核价', '待核价', '待核价', '待核价']],
  ['1', 'refused', ['核价驳回', '核价驳回', '核价驳回', '核价驳回', '核价驳回']],
  ['7', 'waiting', ['', '待一次复核', '待一次复核', '', '待一次复核']],
  ['8', 'refused', ['', '一次复核驳回', '一次复核驳回', '', '一次复核驳回']],
  ['2', 'waiting', ['待复核', '待二次复核', '待复核', '待复核', '待二次复核']],
  ['3', 'refused', ['复核驳回', '二次复核驳回', '复核驳回', '复核驳回', '二次复核驳回']],
  ['4', 'done', ['复核通过', '二次复核通过', '复核通过', '复核通过', '二次复核通过']],
  ['5', 'refused', ['终审驳回', '终审驳回', '终审驳回', '终审驳回', '终审驳回']],
  ['6', 'done', ['终审通过', '终审通过', '终审通过', '终审通过', '终审通过']],
  ['9', 'notice', ['还款中', '还款中', '还款中', '还款中', '还款中']],
  ['10', 'waiting', ['', '待二次复核', '待二次复核', '', '']],
  ['11', 'refused', ['', '二次复核驳回', '二次复核驳回', '', '']],
  ['12', 'done', ['', '二次复核通过', '二次复核通过', '', '']],
  ['200', 'done', ['', '', '已结清', '已结清', '']],
]
export const auditsOf = (naming: Naming): Codes =>
  AUDITS.map(([code, , names]) => [code, names[NAMINGS.indexOf(naming)]!] as const).filter(([, name]) => name)
export function auditState(code: unknown, naming: Naming): State | undefined {
  const [, tone, names] = AUDITS.find(([known]) => known === code) ?? []
  const label = names?.[NAMINGS.indexOf(naming)]
  return label && tone ? { label, tone } : undefined
}

const BANK_TONES: Record<string, Tone> = {
  100: 'notice',
  200: 'done',
  202: 'waiting',
  203: 'refused',
  204: 'done',
  205: 'notice',
}
export const bankState = (code?: string | null): State => ({
  label: filterBankCode(code)!,
  tone: BANK_TONES[code ?? ''] ?? 'idle',
})

/** What a list says of a loan: the lender's word counts once the money is out. */
export const loanState = ({ bankCode, applyStatus }: { bankCode?: string | null; applyStatus?: string | null }) =>
  bankCode === '200'
    ? { label: '还款中', tone: 'notice' as const }
    : bankCode === '204'
      ? { label: '已结束', tone: 'done' as const }
      : auditState(applyStatus, 'card')

/** Cars that a finance company has had frozen. */
export const FROZEN = states({
  2: ['待库融冻结', 'waiting'],
  1: ['已库融冻结', 'refused'],
  0: ['已库融解冻', 'done'],
  3: ['已取消', 'idle'],
})
export const FROZEN_ORDER = ['2', '1', '0', '3']

export const PARTNERS = ['58金融', '东天红', '卡狗', '一猫']

/** Entries of a loan's log. */
const LOG_TYPES: Codes = [
  ['1', '用款申请'],
  ['2', '核价驳回'],
  ['3', '核价通过'],
  ['4', '复核驳回'],
  ['5', '复核通过'],
  ['6', '待签约'],
  ['7', '提款成功'],
  ['8', '放款成功'],
  ['9', '放款失败'],
  ['10', '订单结清'],
  ['11', '质押变更'],
  ['12', '解冻申请'],
  ['13', '确认放款'],
  ['14', '二次复核驳回'],
  ['15', '二次复核通过'],
]
export const logName = (type: string) => LOG_TYPES.find(([code]) => code === type.trim())?.[1] ?? ''
export const isPledgeChange = ({ applyType }: { applyType: string }) => applyType.trim() === '11'
