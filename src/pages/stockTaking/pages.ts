import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/inventory/index/index': { title: '盘库系统', bar: 'own' },
  '/pages/inventory/index/region': { title: '选择区域' },
  '/pages/inventory/merchant-freezes-vehicle/merchant-freezes-vehicle': { title: '盘库车辆列表' },
  '/pages/inventory/start-inventory/start-inventory': { title: '开始盘库', buttons: [{ text: '完成' }] },
  '/pages/inventory/complete/complete': { title: '盘库完成' },
} satisfies AreaPages
