import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/maintenance/maintenanceListPage': { title: '维保订单', pullDown: true },
  '/pages/maintenance/maintenanceInfoPage': { title: '维保详情', bar: 'own', pullDown: true },
} satisfies AreaPages
