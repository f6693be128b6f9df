import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/monthlyRentalCar/monthCarPayConfirmPage': { title: '确认支付' },
  '/pages/monthlyRentalCar/monthCarPayPage': { title: '月租车缴费' },
  '/pages/monthlyRentalCar/monthlyRentalCarAdd': { title: '新增月租车' },
  '/pages/monthlyRentalCar/monthlyRentalCarAddMerchant': { title: '新增月租车' },
  '/pages/monthlyRentalCar/monthlyRentalCarInfo': { title: '月租车详情' },
  '/pages/monthlyRentalCar/monthlyRentalCarList': { title: '月租车' },
  '/pages/monthlyRentalCar/payRecordsPage': { title: '支付记录' },
} satisfies AreaPages
