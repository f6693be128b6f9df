import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/windmill/bindWindmill': { title: '绑定大风车' },
  '/pages/windmill/bingWindmillFiring': { title: '绑定大风车' },
  '/pages/windmill/bound': { title: '绑定详情' },
  '/pages/windmill/boundOk': { title: '绑定成功' },
  '/pages/windmill/info': { title: '车辆详情' },
  '/pages/windmill/listPage': { title: '大风车' },
  '/pages/windmill/marketBound': { title: '绑定大风车' },
  '/pages/windmill/shopList': { title: '绑定店铺' },
  '/pages/windmill/synchronization': { title: '同步车辆' },
  '/pages/windmill/synchronizationResult': { title: '同步结果' },
  '/pages/windmill/upDataFengCar': { title: '车辆入库' },
} satisfies AreaPages
