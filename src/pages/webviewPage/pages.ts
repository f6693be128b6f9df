import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/webviewPage/webviewPage': { open: true, buttons: [{ text: '复制' }] },
  '/pages/webviewPage/webviewNoTitlePage': { bar: 'own' },
  '/pages/webviewPage/vrWebviewPage': { bar: 'own' },
} satisfies AreaPages
