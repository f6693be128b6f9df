import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/home/index_v3/index_v3': {
    bar: 'own',
    pullDown: true,
    load: () => import('./dashboard/HomePage.vue'),
  },
  '/pages/home/index/index': { bar: 'own', load: () => import('./older/IndexPage.vue') },
  '/pages/home/pushDemo/pushDemo': { title: '推送测试', load: () => import('./PushDemo.vue') },
  '/pages/home/workbench/workbench': { title: '工作台', load: () => import('./workbench/WorkbenchTab.vue') },
  '/pages/home/roleCarList/roleCarList': {
    bar: 'own',
    pullDown: true,
    load: () => import('./roleLists/RoleList.vue'),
  },
  '/pages/home/roleCarList/screenPage/screenPage': {
    title: '更多筛选',
    load: () => import('./roleLists/MoreFilters.vue'),
  },
  '/pages/home/workbench/workbench_page': { title: '工作台', load: () => import('./workbench/WorkbenchPage.vue') },
} satisfies AreaPages
