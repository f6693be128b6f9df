import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/authPage/authPage': { load: () => import('./AuthPage.vue') },
} satisfies AreaPages
