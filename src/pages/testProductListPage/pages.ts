import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/testProductListPage/testProductListPage': { title: '检测商品' },
  '/pages/testProductListPage/testProductListInspectorPage': { title: '检测商品' },
} satisfies AreaPages
