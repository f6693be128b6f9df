import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/afterSaleOrder/afterSaleOrderListPage': { title: '售后订单', pullDown: true },
  '/pages/afterSaleOrder/afterSaleOrderDetailPage': { bar: 'own', text: 'white' },
  '/pages/commodity/setCommodity/setCommodity': { title: '商品管理' },
  '/pages/commodity/afterSafeShop/afterSafeShop': { title: '售后商城' },
  '/pages/commodity/commodityDetail/commodityDetail': { title: '商品详情' },
  '/pages/commodity/addCommodity/addCommodity': { title: '新增商品' },
  '/pages/integral/integralShop/integralShop': { bar: 'own', pullDown: true },
  '/pages/integral/intergralDetail/intergralDetail': { title: '礼品详情' },
  '/pages/integral/inteConversion/inteConversion': { bar: 'own' },
  '/pages/marketTinyShop/index/index': { title: '市场微店', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/carList/carList': { title: '市场车源', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/increment/increment': { title: '增值服务', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/sellCar/addWisdom/addWisdom': { title: '我要卖车', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/sellCar/addWisdomSuccess/addWisdomSuccess': { title: '提交成功' },
  '/pages/marketTinyShop/aboutMarket/aboutMarket': { title: '关于我们' },
  '/pages/marketTinyShop/evaluation/addEvaluation/addEvaluation': { title: '卖车估价' },
  '/pages/marketTinyShop/evaluation/evaluationInfo/evaluationInfo': { title: '估价详情' },
  '/pages/pointsMall/orderListPage': {
    title: '订单列表',
    pullDown: true,
    search: { placeholder: '商品名称/订单编号', tapOnly: true },
  },
  '/pages/pointsMall/orderDetailPage': { bar: 'own' },
  '/pages/pointsMall/pointsDetailPage': { title: '积分明细' },
  '/pages/pointsMall/searchOrderPage': {
    search: { placeholder: '商品名称/订单编号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
} satisfies AreaPages
