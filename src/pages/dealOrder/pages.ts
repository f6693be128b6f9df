import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/dealOrder/dealOrderListPage': { title: '交易订单', pullDown: true },
  '/pages/dealOrder/dealOrderDetailPage': { bar: 'own', text: 'white' },
} satisfies AreaPages
