import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/statisticsData/Statistics/Statistics': {
    bar: 'own',
    pullDown: true,
    load: () => import('./Statistics.vue'),
  },
} satisfies AreaPages
