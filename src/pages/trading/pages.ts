import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/dealOrder/dealOrderListPage': {
    title: '交易订单',
    pullDown: true,
    load: () => import('./sample/DealOrders.vue'),
  },
  '/pages/dealOrder/dealOrderDetailPage': { bar: 'own', load: () => import('./sample/DealOrder.vue') },
  '/pages/sellSystem/buyCarPage/buyCarOrderDetailPage': {
    title: '订单详情',
    pullDown: true,
    load: () => import('./BuyOrder.vue'),
  },
  '/pages/sellSystem/buyCarPage/buyCarOrdersPage': {
    title: '收车订单',
    pullDown: true,
    load: () => import('./lists/BuyOrders.vue'),
  },
  '/pages/sellSystem/buyCarPage/buyCarPage': {
    title: '我要收车',
    pullDown: true,
    load: () => import('./bank/BuyCar.vue'),
  },
  '/pages/sellSystem/buyCarPage/sellSystemComFormPage': {
    title: '过户信息',
    pullDown: true,
    load: () => import('./online/TransferInfo.vue'),
  },
  '/pages/sellSystem/handSignSell/handSignSell': { title: '手写签名', load: () => import('./online/SignSale.vue') },
  '/pages/sellSystem/onlineAcc/carSales/carSaleTypeOnePage': {
    title: '我要卖车',
    load: () => import('./online/SaleForm.vue'),
  },
  '/pages/sellSystem/onlineAcc/carSales/chooseDealCarPage': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./pickers/TradeCarChoice.vue'),
  },
  '/pages/sellSystem/onlineAcc/startAcquisitionPage/startAcquisitionStepOnePage': {
    title: '我要收车',
    load: () => import('./online/CarStep.vue'),
  },
  '/pages/sellSystem/onlineAcc/startAcquisitionPage/startAcquisitionStepThreePage': {
    title: '我要收车',
    load: () => import('./online/VoucherStep.vue'),
  },
  '/pages/sellSystem/onlineAcc/startAcquisitionPage/startAcquisitionStepTwoPage': {
    title: '我要收车',
    load: () => import('./online/PriceStep.vue'),
  },
  '/pages/sellSystem/refundDetailPage/refundDetailPage': {
    title: '退款详情',
    pullDown: true,
    load: () => import('./bank/RefundDetail.vue'),
  },
  '/pages/sellSystem/selectCarPage/selectBuyCarPage': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./pickers/BuyCarChoice.vue'),
  },
  '/pages/sellSystem/selectCarPage/selectSellCarPage': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./pickers/SellCarChoice.vue'),
  },
  '/pages/sellSystem/sellCarPage/collectionOrderDetailPage': {
    title: '收款单详情',
    pullDown: true,
    load: () => import('./bank/CollectionDetail.vue'),
  },
  '/pages/sellSystem/sellCarPage/createCollectionOrderPage': {
    title: '新增收款单',
    load: () => import('./bank/CollectionForm.vue'),
  },
  '/pages/sellSystem/sellCarPage/selectCustomerPage': {
    title: '选择客户',
    pullDown: true,
    load: () => import('./bank/ChooseCustomer.vue'),
  },
  '/pages/sellSystem/sellCarPage/sellCarOrderDetailPage': {
    title: '订单详情',
    pullDown: true,
    load: () => import('./SellOrder.vue'),
  },
  '/pages/sellSystem/sellCarPage/sellCarOrdersPage': {
    title: '销售订单',
    pullDown: true,
    load: () => import('./lists/SellOrders.vue'),
  },
  '/pages/sellSystem/sellCarPage/sellCarPage': {
    title: '我要卖车',
    pullDown: true,
    load: () => import('./bank/SellCar.vue'),
  },
  '/pages/sellSystem/startPayPage/startPayPage': {
    title: '发起支付',
    pullDown: true,
    load: () => import('./bank/PayOrder.vue'),
  },
} satisfies AreaPages
