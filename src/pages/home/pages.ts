import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/home/tabbarTransit/tabbarTransit': { bar: 'own' },
  '/pages/home/index_v3/index_v3': { bar: 'own', text: 'white', pullDown: true },
  '/pages/home/index/index': { title: ' ' },
  '/pages/home/login/login': { bar: 'own' },
  '/pages/home/register/register': { bar: 'own' },
  '/pages/home/lostpass/lostpass': { bar: 'own' },
  '/pages/home/lostpass/getCode': {},
  '/pages/home/lostpass/validateCode': {},
  '/pages/home/lostpass/reset': {},
  '/pages/home/pushDemo/pushDemo': { title: '推送测试' },
  '/pages/home/workbench/workbench': { title: '工作台' },
  '/pages/home/roleCarList/roleCarList': { bar: 'own', pullDown: true },
  '/pages/home/roleCarList/screenPage/screenPage': { title: '更多筛选' },
  '/pages/home/tabbarTransit/tabbarTransitTwo': {},
  '/pages/home/tabbarTransit/tabbarTransitThere': {},
  '/pages/home/tabbarTransit/tabbarTransitFour': {},
  '/pages/home/tabbarTransit/tabbarTransitFive': {},
  '/pages/home/workbench/workbench_page': { title: '工作台' },
} satisfies AreaPages
