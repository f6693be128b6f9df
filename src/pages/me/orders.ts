import type { EntryItem } from '@/components/EntryMenu.vue'
import { merchantSide, qx, ROLES, somePower } from '@/session/power'
import { useService } from '@/store'
import FileSearch from '~icons/ph/file-magnifying-glass-duotone'
import Gift from '~icons/ph/gift-duotone'
import Headset from '~icons/ph/headset-duotone'
import SealCheck from '~icons/ph/seal-check-duotone'
import Wrench from '~icons/ph/wrench-duotone'

export interface OrderEntry extends EntryItem {
  route: string
  shown: boolean
}

/** The lists of what the user has ordered, as far as his role and rights go. */
export function orderEntries(hasPoints: boolean): OrderEntry[] {
  const entry = (lable: string, icon: OrderEntry['icon'], tone: OrderEntry['tone'], route: string, shown: boolean) => ({
    lable,
    icon,
    tone,
    route,
    shown,
  })
  const merchant = (right: string) => merchantSide() && qx(right)
  const buyer = (right: string) => somePower(ROLES.merchant, ROLES.agency, 'inspector') && qx(right)
  return [
    entry('积分订单', Gift, 'brand', '/pages/pointsMall/orderListPage', hasPoints),
    entry('检测订单', SealCheck, 'done', '/pages/testingContent/testingList/testingList', merchant('testingAdmine')),
    entry('售后订单', Headset, 'violet', '/pages/afterSaleOrder/afterSaleOrderListPage', merchant('afterSaleOrder')),
    entry(
      '⻋况订单',
      FileSearch,
      'notice',
      '/pages/loosInsurance/carConditionPage/carConditionOrderListPage',
      buyer('orderInsurance'),
    ),
    entry('维保订单', Wrench, 'waiting', '/pages/maintenance/maintenanceListPage', buyer('maintenanceOrder')),
  ].filter(({ shown }) => shown)
}

/** The market settles with its merchants, and this one may see how. */
export function showsSettlements() {
  const { serviceDetailed } = useService()
  return (
    merchantSide() &&
    qx('settleStatistic') &&
    Object.keys(serviceDetailed).length > 0 &&
    serviceDetailed.bankClearType !== '0'
  )
}
