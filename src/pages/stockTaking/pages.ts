import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/inventory/index/index': { title: '盘库系统', bar: 'own', load: () => import('./StockHome.vue') },
  '/pages/inventory/index/region': { title: '选择区域', load: () => import('./AreaList.vue') },
  '/pages/inventory/merchant-freezes-vehicle/merchant-freezes-vehicle': {
    title: '盘库车辆列表',
    load: () => import('./TargetCars.vue'),
  },
  '/pages/inventory/start-inventory/start-inventory': {
    title: '开始盘库',
    buttons: [{ text: '完成' }],
    load: () => import('./StockScanner.vue'),
  },
  '/pages/inventory/complete/complete': { title: '盘库完成', load: () => import('./StockResult.vue') },
} satisfies AreaPages
