import type { Invoice } from '@/api/invoice'
import { type Codes, nameOf } from '@/common/codes'
import type { Tone } from '@/components/StateTag.vue'
import { config } from '@/config'
import { QUOTA_BINDINGS } from '@/shared/car/carCodes'

/** Code lists of invoices. */
export const PAYMENTS = [
  ['0', '待缴费'],
  ['1', '已缴费'],
  ['3', '已退费'],
] as const
export const BILLS = [
  ['0', '新票'],
  ['1', '废票'],
  ['2', '错票'],
  ['3', '换票'],
] as const
export const INVOICE_STATES = [
  ['0', '未开票'],
  ['1', '已开票'],
  ['2', '已作废'],
  ['3', '已取消'],
  ['4', '开具中'],
  ['5', '已红冲'],
] as const
/** Whether a payment order goes with the invoice. */
export const BINDINGS = [
  ['0', '待绑定'],
  ['1', '已绑定'],
] as const

const TONES: Record<string, Tone> = {
  待缴费: 'waiting',
  已缴费: 'done',
  待绑定: 'waiting',
  已绑定: 'done',
  未开票: 'waiting',
  开具中: 'notice',
  已开票: 'done',
  已作废: 'refused',
  已红冲: 'refused',
  废票: 'refused',
  错票: 'refused',
  换票: 'notice',
  红票: 'refused',
}
export interface Mark {
  text: string
  tone: Tone
}
export const marks = (...texts: (string | false | null | undefined)[]): Mark[] =>
  texts.filter((text) => !!text).map((text) => ({ text: text as string, tone: TONES[text as string] ?? 'idle' }))

/** How it is paid; some markets tell instead whether a payment order is bound. */
export const paymentName = ({ marketId, isPaymentOrderNo, paymentStatus }: Invoice) =>
  config.bindingStateMarkets.includes(marketId)
    ? nameOf(BINDINGS, isPaymentOrderNo)
    : nameOf(PAYMENTS as Codes, paymentStatus)

export const quotaName = ({ indicatorsStatus }: Invoice) => nameOf(QUOTA_BINDINGS, indicatorsStatus)

/** A void invoice counts as void whatever state came with it. */
export const withVoidState = (invoice: Invoice): Invoice =>
  invoice.billStatus === '1' ? { ...invoice, invoiceStatus: '已作废' } : invoice

const PAPERS: Record<string, string> = { 0: '纸电票', Y: '纸电票', 1: '纯电票', N: '纯电票' }
/** What the card of an entered invoice tells beside the plate. */
export const kindsOf = ({ billStatus, invoiceType, invoiceStatus, paperInvoiceFlag }: Invoice) => [
  { 2: '错票', 3: '换票' }[billStatus],
  invoiceType === '1' && '红票',
  invoiceStatus === '已取消' && '已取消',
  PAPERS[paperInvoiceFlag ?? ''],
]
/** Its state, unless it shows as a kind. */
export const stateOf = ({ invoiceStatus }: Invoice) =>
  ({ 已取消: '', 开票中: '开具中' })[invoiceStatus] ?? invoiceStatus
