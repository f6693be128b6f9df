import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/BusiCar/busiCar/busiCar': { title: '业务车', pullDown: true },
  '/pages/BusiCar/addBusiCar/addBusiCar': { title: '新增业务车' },
  '/pages/BusiCar/busiCarDetail/busiCarDetail': { title: '业务车详情' },
  '/pages/BusiCar/updataBusiCar/updataBusiCar': { title: '修改业务车' },
} satisfies AreaPages
