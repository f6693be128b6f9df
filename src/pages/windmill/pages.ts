import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/windmill/bindWindmill': {},
  '/pages/windmill/bingWindmillFiring': {},
  '/pages/windmill/bound': {},
  '/pages/windmill/boundOk': {},
  '/pages/windmill/info': {},
  '/pages/windmill/listPage': {},
  '/pages/windmill/marketBound': {},
  '/pages/windmill/shopList': {},
  '/pages/windmill/synchronization': {},
  '/pages/windmill/synchronizationResult': {},
  '/pages/windmill/upDataFengCar': {},
} satisfies AreaPages
