import { emitEvent } from '@/frame'

/** Something about an order has changed: pages that show it, and lists, follow. */
export function dealChanged() {
  emitEvent('refreshAction')
  emitEvent('refreshListAction')
}
