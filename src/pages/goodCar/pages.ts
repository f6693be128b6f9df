import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/goodCar/carList/carList': { title: '特价好车' },
  '/pages/goodCar/carInfo/carInfo': { title: '好车详情', buttons: [{ icon: 'share' }] },
  '/pages/goodCar/newCarInfo/newCarInfo': { title: '最新车源详情' },
} satisfies AreaPages
