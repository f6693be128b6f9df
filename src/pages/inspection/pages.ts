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
  '/pages/outTest/add/add': { title: '发起外检' },
  '/pages/outTest/list/list': { title: '外检系统', pullDown: true },
  '/pages/outTest/detail/detail': { title: '外检详情' },
  '/pages/outTest/adopt/adopt': { title: '发起外检' },
  '/pages/testAddCar/submitTestAddCarDonePage': { title: '提交成功' },
  '/pages/testAddCar/testAddCarPage': { title: '发起检测' },
  '/pages/testProductListPage/testProductListPage': { title: '检测商品' },
  '/pages/testProductListPage/testProductListInspectorPage': { title: '检测商品' },
  '/pages/testing/testingList/testingList': { title: '检测列表', pullDown: true },
  '/pages/testing/startTesting/startTesting': { title: '发起检测' },
  '/pages/testing/basicImageList/basicImageList': { title: '基本照片页' },
  '/pages/testing/beCards/beCards': { title: '相关证件' },
  '/pages/testing/testingProject/testingProject': { title: '检测项目' },
  '/pages/testing/testingCancel/testingCancel': { title: '取消订单' },
  '/pages/testing/testingResult/testingResult': { title: '检测结果' },
  '/pages/testing/testingPicture/testingPicture': { title: '检测相关照片' },
  '/pages/testing/testingInfo/testingInfo': { bar: 'own' },
  '/pages/testing/inspectorList/inspectorList': { title: '检测师列表' },
  '/pages/testing/testingOrdinaryList/testingOrdinaryList': { title: '检测订单', pullDown: true },
  '/pages/testingContent/testingList/testingList': {
    title: '检测列表',
    pullDown: true,
    search: { placeholder: '商品名称/订单编号', tapOnly: true },
  },
  '/pages/testingContent/testingDetail/testingDetail': { bar: 'own', pullDown: true },
  '/pages/testingContent/auditReport/auditReport': { title: '审核报告' },
  '/pages/testingContent/testingSearh/testingSearh': {
    search: { placeholder: '商品名称/订单编号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
  '/pages/vehicleDetection/vehicleDetectionList/vehicleDetectionList': {
    title: '检测列表',
    buttons: [{ text: '筛选' }],
  },
  '/pages/vehicleDetection/vehicleDetectionInfo/vehicleDetectionInfo': { title: '检测详情' },
  '/pages/vehicleDetection/vehicleDetectionSelect/vehicleDetectionSelect': { buttons: [{ text: '提交' }] },
} satisfies AreaPages
