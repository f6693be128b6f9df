import { boxInfo } from '@/api/invoice'
import { goWindow, loading, redirectTo, toast } from '@/frame'
import type { Query } from '@/frame/query'
import { isUnasked } from '@/frame/unasked'
import { resultOf } from '@/server/request'
import { marketRules } from '@/shared/market/marketRules'

const START = '/pages/ticket/addTicket/addTicketMiddlePage'

/** Enters an invoice: for the market, the car or the dealer's order that the query names. */
export const newInvoice = (query: Query = {}) => goWindow(START, query)
/** Changes an invoice that is not issued yet. */
export const editInvoice = ({ id, marketId }: { id: string; marketId: string }, order: Query = {}) =>
  goWindow(START, { invoiceId: id, marketId, ...order })

/** The form that a market uses: with signing from afar, or without. Nothing when that could not be learned. */
export async function formOf(marketId: string | null | undefined) {
  const rules = marketRules(marketId)
  const isQuiet = isUnasked()
  if (rules.state !== 'known' && !isQuiet) loading()
  if (!(await rules.ready())) return void (isQuiet || toast(rules.message || '网络异常，请重试'))
  const step = rules.switches.isRemoteRealNameAuth === '1'
  return `/pages/ticket/addTicket/${step ? 'addTicketStepPage' : 'addTicketFinalPage'}`
}

/** Goes on with a draft. */
export async function openDraft(
  { id, draftBoxType, marketId }: { id: string; draftBoxType?: string | null; marketId?: string | null },
  inPlace = false,
) {
  // What is gone, or another's, does not take the place of what was typed.
  if (inPlace && !resultOf(await boxInfo(id))) return
  const form = await formOf(marketId)
  if (form) await (inPlace ? redirectTo : goWindow)(form, { invoiceDraftsBoxId: id, draftBoxType })
}
