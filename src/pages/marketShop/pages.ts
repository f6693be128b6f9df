import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/afterSaleOrder/afterSaleOrderListPage': {
    title: '售后订单',
    pullDown: true,
    load: () => import('./afterSale/SalesOrders.vue'),
  },
  '/pages/afterSaleOrder/afterSaleOrderDetailPage': { bar: 'own', load: () => import('./afterSale/SalesOrder.vue') },
  '/pages/commodity/setCommodity/setCommodity': { title: '商品管理', load: () => import('./goods/GoodsList.vue') },
  '/pages/commodity/afterSafeShop/afterSafeShop': {
    title: '售后商城',
    load: () => import('./goods/AfterSaleMall.vue'),
  },
  '/pages/commodity/commodityDetail/commodityDetail': {
    title: '商品详情',
    load: () => import('./goods/GoodsDetail.vue'),
  },
  '/pages/commodity/addCommodity/addCommodity': { title: '新增商品', load: () => import('./goods/NewGoods.vue') },
  '/pages/integral/integralShop/integralShop': {
    bar: 'own',
    pullDown: true,
    load: () => import('./points/PointsShop.vue'),
  },
  '/pages/integral/intergralDetail/intergralDetail': {
    title: '礼品详情',
    load: () => import('./points/GiftDetail.vue'),
  },
  '/pages/integral/inteConversion/inteConversion': { bar: 'own', load: () => import('./points/GiftExchange.vue') },
  '/pages/marketTinyShop/index/index': {
    title: '市场微店',
    buttons: [{ icon: 'share' }],
    load: () => import('./shop/ShopHome.vue'),
  },
  '/pages/marketTinyShop/carList/carList': {
    title: '市场车源',
    buttons: [{ icon: 'share' }],
    load: () => import('./shop/ShopCars.vue'),
  },
  '/pages/marketTinyShop/increment/increment': {
    title: '增值服务',
    buttons: [{ icon: 'share' }],
    load: () => import('./shop/ShopServices.vue'),
  },
  '/pages/marketTinyShop/sellCar/addWisdom/addWisdom': {
    title: '我要卖车',
    buttons: [{ icon: 'share' }],
    load: () => import('./shop/SellCar.vue'),
  },
  '/pages/marketTinyShop/sellCar/addWisdomSuccess/addWisdomSuccess': {
    title: '提交成功',
    load: () => import('./shop/SellCarDone.vue'),
  },
  '/pages/marketTinyShop/aboutMarket/aboutMarket': { title: '关于我们', load: () => import('./shop/AboutMarket.vue') },
  '/pages/marketTinyShop/evaluation/addEvaluation/addEvaluation': {
    title: '卖车估价',
    load: () => import('./shop/ValueCar.vue'),
  },
  '/pages/marketTinyShop/evaluation/evaluationInfo/evaluationInfo': {
    title: '估价详情',
    load: () => import('./shop/CarValue.vue'),
  },
  '/pages/pointsMall/orderListPage': {
    title: '订单列表',
    pullDown: true,
    search: { placeholder: '商品名称/订单编号', tapOnly: true },
    load: () => import('./points/GiftOrders.vue'),
  },
  '/pages/pointsMall/orderDetailPage': { bar: 'own', load: () => import('./points/GiftOrderDetail.vue') },
  '/pages/pointsMall/pointsDetailPage': { title: '积分明细', load: () => import('./points/PointsHistory.vue') },
  '/pages/pointsMall/searchOrderPage': {
    search: { placeholder: '商品名称/订单编号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('./points/GiftOrderSearch.vue'),
  },
} satisfies AreaPages
