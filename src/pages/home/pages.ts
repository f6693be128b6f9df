import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/home/tabbarTransit/tabbarTransit': {
    bar: 'own',
    open: true,
    load: () => import('./tabbarTransit/SplashPage.vue'),
  },
  '/pages/home/index_v3/index_v3': {
    bar: 'own',
    pullDown: true,
    load: () => import('./index_v3/HomePage.vue'),
  },
  '/pages/home/index/index': { bar: 'own', load: () => import('./index/IndexPage.vue') },
  '/pages/home/login/login': { bar: 'own', open: true, load: () => import('./login/SignIn.vue') },
  '/pages/home/register/register': { bar: 'own', open: true, load: () => import('./register/RegisterPage.vue') },
  '/pages/home/lostpass/lostpass': { bar: 'own', open: true, load: () => import('./lostpass/LostPass.vue') },
  '/pages/home/lostpass/getCode': { open: true, load: () => import('./lostpass/GetCode.vue') },
  '/pages/home/lostpass/validateCode': { open: true, load: () => import('./lostpass/ValidateCode.vue') },
  '/pages/home/lostpass/reset': { open: true, load: () => import('./lostpass/ResetPassword.vue') },
  '/pages/home/pushDemo/pushDemo': { title: '推送测试', load: () => import('./pushDemo/PushDemo.vue') },
  '/pages/home/workbench/workbench': { title: '工作台', load: () => import('./workbench/WorkbenchTab.vue') },
  '/pages/home/roleCarList/roleCarList': {
    bar: 'own',
    pullDown: true,
    load: () => import('./roleCarList/RoleList.vue'),
  },
  '/pages/home/roleCarList/screenPage/screenPage': {
    title: '更多筛选',
    load: () => import('./roleCarList/MoreFilters.vue'),
  },
  '/pages/home/tabbarTransit/tabbarTransitTwo': { open: true, load: () => import('./tabbarTransit/EmptyPage.vue') },
  '/pages/home/tabbarTransit/tabbarTransitThere': { open: true, load: () => import('./tabbarTransit/EmptyPage.vue') },
  '/pages/home/tabbarTransit/tabbarTransitFour': { open: true, load: () => import('./tabbarTransit/EmptyPage.vue') },
  '/pages/home/tabbarTransit/tabbarTransitFive': { open: true, load: () => import('./tabbarTransit/EmptyPage.vue') },
  '/pages/home/workbench/workbench_page': { title: '工作台', load: () => import('./workbench/WorkbenchPage.vue') },
} satisfies AreaPages
