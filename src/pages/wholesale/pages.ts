import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/carWholesale/carByWholesale/carByWholesale': { title: '转为批售', bar: 'own' },
  '/pages/carWholesale/myFollowPage/myFollowPage': { title: '我的关注', pullDown: true },
  '/pages/carWholesale/whoLesaleList/whoLesaleList': { bar: 'own', pullDown: true },
  '/pages/carWholesale/mySubscribePage/mySubscribePage': {
    title: '我的订阅',
    buttons: [{ text: '设置', color: '#FD5530' }],
  },
  '/pages/carWholesale/mySubscribePage/setSubscribePage': { title: '设置订阅' },
  '/pages/carWholesale/wholesaleScreen/wholesaleScreen': { title: '更多筛选' },
  '/pages/carWholesale/wholesaleDetail/wholesaleDetail': { title: '车辆详情', bar: 'transparent' },
  '/pages/carWholesale/belongArchiveInfoPage/belongArchiveInfoPage': { title: '场内档案详情', bar: 'own' },
  '/pages/carWholesale/whoCoutrolList/whoCoutrolList': { title: '批售管理', pullDown: true },
  '/pages/carWholesale/whoCoutrolScreen/whoCoutrolScreen': { title: '更多筛选' },
  '/pages/carWholesale/whoCoutrolInfo/whoCoutrolInfo': { title: '批售详情', bar: 'transparent' },
} satisfies AreaPages
