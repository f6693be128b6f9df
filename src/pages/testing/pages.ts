import type { AreaPages } from '@/frame/routes'

export default {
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
} satisfies AreaPages
