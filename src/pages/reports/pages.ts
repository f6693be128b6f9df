import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/loosInsurance/insuranceList/insuranceList': {
    title: '⻋况订单',
    pullDown: true,
    load: () => import('./orders/ReportOrderList.vue'),
  },
  '/pages/loosInsurance/queryInsurance/queryInsurance': { bar: 'own', load: () => import('./buying/ReportQuery.vue') },
  '/pages/loosInsurance/insuranceInfo/insuranceInfo': {
    title: '出险详情',
    bar: 'own',
    pullDown: true,
    load: () => import('./orders/ReportOrderDetail.vue'),
  },
  '/pages/loosInsurance/insAgreement/insAgreement': {
    title: '用户协议',
    load: () => import('./reading/ReportAgreement.vue'),
  },
  '/pages/loosInsurance/reportExample/reportExample': {
    title: '报告样例',
    load: () => import('./reading/ReportWeb.vue'),
  },
  '/pages/loosInsurance/payConfirmPage/payConfirmPage': {
    title: '确认付款',
    load: () => import('./buying/ReportPayment.vue'),
  },
  '/pages/loosInsurance/reportDetailPage/reportDetailPage': {
    title: '查询中',
    load: () => import('./reading/ReportState.vue'),
  },
  '/pages/loosInsurance/batteryReportPage/batteryReportPage': {
    title: '电池报告',
    load: () => import('./reading/BatteryReport.vue'),
  },
  '/pages/loosInsurance/carConditionPage/carConditionDetailPage': {
    title: '订单详情',
    pullDown: true,
    load: () => import('./condition/ConditionDetail.vue'),
  },
  '/pages/loosInsurance/carConditionPage/carConditionHandSignPage': {
    title: '手写签名',
    load: () => import('./condition/IdentitySignature.vue'),
  },
  '/pages/loosInsurance/carConditionPage/carConditionOrderDonePage': {
    title: '支付完成',
    load: () => import('./condition/ConditionDone.vue'),
  },
  '/pages/loosInsurance/carConditionPage/carConditionOrderListPage': {
    title: '⻋况订单',
    pullDown: true,
    load: () => import('./condition/ConditionOrders.vue'),
  },
  '/pages/loosInsurance/carConditionPage/carConditionOrderPage': {
    title: '确认订单',
    bar: 'own',
    load: () => import('./condition/ConditionOrder.vue'),
  },
  '/pages/loosInsurance/carConditionPage/carConditionPage': {
    title: '历史⻋况',
    bar: 'own',
    pullDown: true,
    load: () => import('./condition/ConditionGoods.vue'),
  },
  '/pages/loosInsurance/carConditionPage/choosePayTypePage': {
    title: '选择支付方式',
    load: () => import('./condition/ConditionPayment.vue'),
  },
  '/pages/loosInsurance/carConditionPage/realNameAuthConfirmPage': {
    title: '确认身份信息',
    load: () => import('./condition/CardSide.vue'),
  },
  '/pages/loosInsurance/carConditionPage/realNameAuthPage': {
    title: '实名认证',
    load: () => import('./condition/RealName.vue'),
  },
  '/pages/loosInsurance/carConditionPage/realNameAuthSuccessPage': {
    title: '认证成功',
    load: () => import('./condition/RealNameDone.vue'),
  },
  '/pages/loosInsurance/carConditionPage/reportPages/batteryReportPage': {
    title: '电池报告',
    load: () => import('./reading/BatteryReport.vue'),
  },
  '/pages/loosInsurance/carConditionPage/reportPages/maintenanceReportPage': {
    title: '维保报告',
    load: () => import('./reading/MaintenanceReport.vue'),
  },
  '/pages/loosInsurance/maintenanceReportPage/maintenanceReportPage': {
    title: '维保报告',
    load: () => import('./reading/MaintenanceReport.vue'),
  },
  '/pages/loosInsurance/orderConfirmPage/orderConfirmPage': {
    title: '确认订单',
    load: () => import('./buying/OrderConfirm.vue'),
  },
  '/pages/maintenance/maintenanceListPage': {
    title: '维保订单',
    pullDown: true,
    load: () => import('./orders/ReportOrderList.vue'),
  },
  '/pages/maintenance/maintenanceInfoPage': {
    title: '维保详情',
    bar: 'own',
    pullDown: true,
    load: () => import('./orders/ReportOrderDetail.vue'),
  },
  '/pages/waitRenewInsuranceListPage/seachGatePage': {
    search: { placeholder: '搜索RFID/车牌号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('@/shared/car/list/PlateSearch.vue'),
  },
  '/pages/waitRenewInsuranceListPage/waitRenewInsuranceListPage': {
    bar: 'own',
    pullDown: true,
    load: () => import('./due/DueList.vue'),
  },
  '/pages/waitYearCheckListPage/waitYearCheckListPage': {
    bar: 'own',
    pullDown: true,
    load: () => import('./due/DueList.vue'),
  },
  '/pages/waitYearCheckListPage/seachGatePage': {
    search: { placeholder: '搜索RFID/车牌号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('@/shared/car/list/PlateSearch.vue'),
  },
} satisfies AreaPages
