import type { PurchaseOrder, SaleOrder } from '@/api/companyCar'

export type Step = 'submit' | 'update' | 'delete' | 'cancle' | 'auditBack' | 'auditPass' | 'sell'

const AUDIT: Step[] = ['auditBack', 'auditPass']
const OPEN: Step[] = ['delete', 'update', 'submit']
/** An order whose invoice is issued can no longer end. */
const lasting = (steps: Step[], isInvoice?: string | null) =>
  isInvoice === '1' ? steps.filter((step) => step !== 'delete' && step !== 'cancle') : steps

/** What the state of an online purchase allows; who may do it is another question. */
export function buySteps({ carStatus, auditStatus, isInvoice }: PurchaseOrder): Step[] {
  const audit = auditStatus ?? ''
  const own = (): Step[] => {
    if (carStatus === '0' || carStatus === '5' || audit === '2') return OPEN
    if (carStatus === '1' && audit === '8') return OPEN
    if (carStatus === '1' && ['0', '3', '6'].includes(audit)) return ['cancle']
    return carStatus === '2' ? ['sell'] : []
  }
  // A cancelled order keeps the audit state that it had.
  const waits = carStatus === '1' && ['0', '6'].includes(audit)
  return [...lasting(own(), isInvoice), ...(waits ? AUDIT : [])]
}

export function sellSteps({ sellCarStatus: status, sellAuditStatus, isInvoice }: SaleOrder): Step[] {
  const audit = sellAuditStatus ?? ''
  const own = (): Step[] => {
    if (status === '0' || (status === '1' && audit === '2')) return OPEN
    if (status === '1' && audit === '0') return ['cancle']
    return status === '3' ? ['delete'] : []
  }
  return [...lasting(own(), isInvoice), ...(status === '1' && audit === '0' ? AUDIT : [])]
}
