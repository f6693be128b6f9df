import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/afterSaleOrder/afterSaleOrderListPage': { title: '售后订单', pullDown: true },
  '/pages/afterSaleOrder/afterSaleOrderDetailPage': { bar: 'own', text: 'white' },
} satisfies AreaPages
