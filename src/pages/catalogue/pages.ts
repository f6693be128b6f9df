import type { AreaPages } from '@/frame/routes'

export default {
  ...(import.meta.env.VITE_SANDBOX && {
    '/pages/common/catalogue/catalogue': { title: '组件一览', load: () => import('./Catalogue.vue') },
  }),
} satisfies AreaPages
