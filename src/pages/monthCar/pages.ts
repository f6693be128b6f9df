import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/monthCar/monthCarList/monthCarList': { title: '月租车', pullDown: true },
  '/pages/monthCar/addMonthCar/addMonthCar': { title: '添加月租车' },
  '/pages/monthCar/monthCarDetail/monthCarDetail': { title: '月租车详情' },
  '/pages/monthCar/updataMonthCar/updataMonthCar': { title: '修改月租车' },
} satisfies AreaPages
