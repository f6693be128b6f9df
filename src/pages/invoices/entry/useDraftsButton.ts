import { watchEffect } from 'vue'

import { goBack, goWindow, onBarButton, usePage } from '@/frame'
import { stack } from '@/frame/stack'
import { power, qx } from '@/session/power'

import type { InvoiceEntry } from './useInvoice'

const DRAFTS = '/pages/ticket/draftsPage/draftsListPage'

/** The button that leads to the drafts, for those who may go there. */
export function useDraftsButton(invoice: InvoiceEntry) {
  const page = usePage()
  const buttons = page.style.buttons
  const mayOpen = () =>
    power('market') || (qx('draftsList') && invoice.market.switches.isDraftBox === '0' && !invoice.invoiceId)
  watchEffect(() => (page.style.buttons = mayOpen() ? buttons : []))
  onBarButton(() => {
    if (!mayOpen()) return
    const below = stack[stack.length - 2]
    return stack.length > 2 && below?.route === DRAFTS ? goBack() : goWindow(DRAFTS)
  })
}
