import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/testAddCar/submitTestAddCarDonePage': { title: '提交成功' },
  '/pages/testAddCar/testAddCarPage': { title: '发起检测' },
} satisfies AreaPages
