import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/home/tabbarTransit/tabbarTransit': {
    bar: 'own',
    open: true,
    load: () => import('./SplashPage.vue'),
  },
  '/pages/home/login/login': { bar: 'own', open: true, load: () => import('./signIn/SignIn.vue') },
  '/pages/home/register/register': { bar: 'own', open: true, load: () => import('./register/RegisterPage.vue') },
  '/pages/home/lostpass/lostpass': { bar: 'own', open: true, load: () => import('./lostPassword/LostPass.vue') },
  '/pages/home/lostpass/getCode': { open: true, load: () => import('./lostPassword/GetCode.vue') },
  '/pages/home/lostpass/validateCode': { open: true, load: () => import('./lostPassword/ValidateCode.vue') },
  '/pages/home/lostpass/reset': { open: true, load: () => import('./lostPassword/ResetPassword.vue') },
  '/pages/home/tabbarTransit/tabbarTransitTwo': { open: true, load: () => import('./EmptyPage.vue') },
  '/pages/home/tabbarTransit/tabbarTransitThere': { open: true, load: () => import('./EmptyPage.vue') },
  '/pages/home/tabbarTransit/tabbarTransitFour': { open: true, load: () => import('./EmptyPage.vue') },
  '/pages/home/tabbarTransit/tabbarTransitFive': { open: true, load: () => import('./EmptyPage.vue') },
  '/pages/upgrade-popup/upgrade-popup': {
    bar: 'none',
    noSwipeBack: true,
    load: () => import('./update/UpgradePopup.vue'),
  },
} satisfies AreaPages
