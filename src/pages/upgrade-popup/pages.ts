import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/upgrade-popup/upgrade-popup': { bar: 'none', noSwipeBack: true, load: () => import('./UpgradePopup.vue') },
} satisfies AreaPages
