import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/carWholesale/carByWholesale/carByWholesale': {
    title: '转为批售',
    bar: 'own',
    load: () => import('./OfferCar.vue'),
  },
  '/pages/carWholesale/myFollowPage/myFollowPage': {
    title: '我的关注',
    pullDown: true,
    load: () => import('./FollowedCars.vue'),
  },
  '/pages/carWholesale/whoLesaleList/whoLesaleList': {
    bar: 'own',
    pullDown: true,
    load: () => import('./WholesaleSquare.vue'),
  },
  '/pages/carWholesale/mySubscribePage/mySubscribePage': {
    title: '我的订阅',
    buttons: [{ text: '设置', color: 'var(--brand-text)' }],
    load: () => import('./Subscription.vue'),
  },
  '/pages/carWholesale/mySubscribePage/setSubscribePage': {
    title: '设置订阅',
    load: () => import('./SubscriptionSettings.vue'),
  },
  '/pages/carWholesale/wholesaleScreen/wholesaleScreen': {
    title: '更多筛选',
    load: () => import('./SquareFilters.vue'),
  },
  '/pages/carWholesale/wholesaleDetail/wholesaleDetail': {
    title: '车辆详情',
    bar: 'own',
    load: () => import('./WholesaleDetail.vue'),
  },
  '/pages/carWholesale/belongArchiveInfoPage/belongArchiveInfoPage': {
    title: '场内档案详情',
    bar: 'own',
    load: () => import('./ArchiveInfo.vue'),
  },
  '/pages/carWholesale/whoCoutrolList/whoCoutrolList': {
    title: '批售管理',
    pullDown: true,
    load: () => import('./OffersList.vue'),
  },
  '/pages/carWholesale/whoCoutrolScreen/whoCoutrolScreen': {
    title: '更多筛选',
    load: () => import('./OffersFilters.vue'),
  },
  '/pages/carWholesale/whoCoutrolInfo/whoCoutrolInfo': {
    title: '批售详情',
    bar: 'own',
    load: () => import('./OfferReview.vue'),
  },
} satisfies AreaPages
