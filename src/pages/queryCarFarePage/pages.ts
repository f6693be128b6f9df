import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/queryCarFarePage/queryCarFarePage': { bar: 'own' },
  '/pages/queryCarFarePage/queryCarFareResultPage': { title: '查询结果' },
} satisfies AreaPages
