import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/pointsMall/orderListPage': {
    title: '订单列表',
    pullDown: true,
    search: { placeholder: '商品名称/订单编号', tapOnly: true },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
  '/pages/pointsMall/orderDetailPage': { bar: 'own' },
  '/pages/pointsMall/pointsDetailPage': { title: '积分明细' },
  '/pages/pointsMall/searchOrderPage': {
    search: { placeholder: '商品名称/订单编号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
} satisfies AreaPages
