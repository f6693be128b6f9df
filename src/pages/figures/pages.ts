import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/statistics/statistics': { title: '数据统计', load: () => import('./StockFigures.vue') },
  '/pages/statisticsData/Statistics/Statistics': {
    bar: 'own',
    pullDown: true,
    load: () => import('./Statistics.vue'),
  },
} satisfies AreaPages
