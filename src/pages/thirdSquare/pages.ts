import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/thirdSquare/tinyShop/carList/carList': { title: '微店', buttons: [{ icon: 'share' }] },
  '/pages/thirdSquare/allNetwork/carList/carList': { title: '全网车源', pullDown: true },
  '/pages/thirdSquare/marketVehicleSource/carList/carList': { title: '市场车源', bar: 'own', pullDown: true },
  '/pages/thirdSquare/tinyShop/shareCars/shareCars': { title: '选择车辆' },
  '/pages/thirdSquare/tinyShop/shareCar/shareCar': {
    title: '选择皮肤',
    buttons: [{ text: '生成' }],
    load: () => import('./shareCar/ShareCar.vue'),
  },
} satisfies AreaPages
