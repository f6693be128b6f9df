import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/statistics/statistics': { title: '数据统计', load: () => import('./StockFigures.vue') },
} satisfies AreaPages
