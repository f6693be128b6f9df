import { goWindow } from '@/frame'

import type { Ledger } from './dealRoute'

interface Deal {
  carId?: string | null
  id: string
  price?: string | number | null
}
/** Enters the invoice of a deal. A purchase that is not saved yet knows no ledger. */
export const openDealInvoice = ({ carId, id, price }: Deal, kind: 'buy' | 'sell', ledger?: Ledger) =>
  goWindow('/pages/ticket/addTicket/addTicketMiddlePage', {
    carId: carId ?? '',
    buySellOrderNo: id,
    buySellType: kind === 'buy' ? '0' : '1',
    price: price ?? '',
    ...(ledger && { bankClearType: ledger }),
  })

export const seeDealInvoice = ({ invoiceId, marketId }: { invoiceId?: string | null; marketId?: string | null }) =>
  goWindow('/pages/ticket/ticketInfo/ticketInfoVer2', { id: invoiceId ?? '', marketId: marketId ?? '' })
