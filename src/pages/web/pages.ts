import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/common/qrCode/qrCode': { title: '二维码信息', load: () => import('./QrCode.vue') },
  '/pages/webviewPage/webviewPage': { open: true, buttons: [{ text: '复制' }], load: () => import('./WebPage.vue') },
  '/pages/webviewPage/webviewNoTitlePage': { bar: 'own', load: () => import('./AdvertPage.vue') },
  '/pages/webviewPage/vrWebviewPage': { bar: 'own', noSwipeBack: true, load: () => import('./PanoramaPage.vue') },
} satisfies AreaPages
