import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/carAdmin/carTesting/carTesting': {
    title: '选择检测公司',
    load: () => import('./ordering/OlderCompanies.vue'),
  },
  '/pages/carAdmin/carTestingDetail/carTestingDetail': {
    title: '选择检测产品',
    load: () => import('./ordering/OlderKinds.vue'),
  },
  '/pages/carAdmin/carAction/carTesting/carTesting': {
    title: '检测商品',
    load: () => import('./ordering/CarTesting.vue'),
  },
  '/pages/carAdmin/carAction/memberTesting/memberTesting': {
    title: '检测商品',
    load: () => import('./ordering/MemberTesting.vue'),
  },
  '/pages/outTest/add/add': { title: '发起外检', load: () => import('./outside/StartOutside.vue') },
  '/pages/outTest/list/list': { title: '外检系统', pullDown: true, load: () => import('./outside/OutsideList.vue') },
  '/pages/outTest/detail/detail': { title: '外检详情', load: () => import('./outside/OutsideDetail.vue') },
  '/pages/outTest/adopt/adopt': { title: '发起外检', load: () => import('./outside/Verdict.vue') },
  '/pages/testAddCar/submitTestAddCarDonePage': { title: '提交成功', load: () => import('./ordering/OrderPlaced.vue') },
  '/pages/testAddCar/testAddCarPage': { title: '发起检测', load: () => import('./ordering/NewInspection.vue') },
  '/pages/testProductListPage/testProductListPage': {
    title: '检测商品',
    load: () => import('./ordering/ProductPicker.vue'),
  },
  '/pages/testProductListPage/testProductListInspectorPage': {
    title: '检测商品',
    load: () => import('./ordering/InspectorProducts.vue'),
  },
  '/pages/testing/testingList/testingList': {
    title: '检测列表',
    pullDown: true,
    load: () => import('./steps/InspectorOrders.vue'),
  },
  '/pages/testing/startTesting/startTesting': {
    title: '发起检测',
    noSwipeBack: true,
    load: () => import('./steps/StartTesting.vue'),
  },
  '/pages/testing/basicImageList/basicImageList': {
    title: '基本照片页',
    load: () => import('./steps/BasicPhotos.vue'),
  },
  '/pages/testing/beCards/beCards': { title: '相关证件', load: () => import('./steps/Documents.vue') },
  '/pages/testing/testingProject/testingProject': {
    title: '检测项目',
    noSwipeBack: true,
    load: () => import('./steps/CheckItems.vue'),
  },
  '/pages/testing/testingCancel/testingCancel': { title: '取消订单', load: () => import('./steps/Cancel.vue') },
  '/pages/testing/testingResult/testingResult': { title: '检测结果', load: () => import('./steps/Result.vue') },
  '/pages/testing/testingPicture/testingPicture': {
    title: '检测相关照片',
    load: () => import('./report/ReportPhotos.vue'),
  },
  '/pages/testing/testingInfo/testingInfo': { bar: 'own', load: () => import('./report/Report.vue') },
  '/pages/testing/inspectorList/inspectorList': { title: '检测师列表', load: () => import('./steps/Inspectors.vue') },
  '/pages/testing/testingOrdinaryList/testingOrdinaryList': {
    title: '检测订单',
    pullDown: true,
    load: () => import('./orders/MarketOrders.vue'),
  },
  '/pages/testingContent/testingList/testingList': {
    title: '检测列表',
    pullDown: true,
    search: { placeholder: '商品名称/订单编号', tapOnly: true },
    buttons: [{ icon: 'add' }],
    load: () => import('./orders/OrderList.vue'),
  },
  '/pages/testingContent/testingDetail/testingDetail': {
    bar: 'own',
    pullDown: true,
    load: () => import('./orders/OrderDetail.vue'),
  },
  '/pages/testingContent/auditReport/auditReport': {
    title: '审核报告',
    load: () => import('./orders/AuditReport.vue'),
  },
  '/pages/testingContent/testingSearh/testingSearh': {
    search: { placeholder: '商品名称/订单编号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('./orders/OrderSearch.vue'),
  },
  '/pages/vehicleDetection/vehicleDetectionList/vehicleDetectionList': {
    title: '检测列表',
    buttons: [{ text: '筛选' }],
    load: () => import('./feed/FeedList.vue'),
  },
  '/pages/vehicleDetection/vehicleDetectionInfo/vehicleDetectionInfo': {
    title: '检测详情',
    load: () => import('./feed/FeedReport.vue'),
  },
  '/pages/vehicleDetection/vehicleDetectionSelect/vehicleDetectionSelect': {
    buttons: [{ text: '提交' }],
    load: () => import('./feed/FeedFilter.vue'),
  },
} satisfies AreaPages
