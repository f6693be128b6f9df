import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/monthlyRentalCar/monthCarPayConfirmPage': {},
  '/pages/monthlyRentalCar/monthCarPayPage': {},
  '/pages/monthlyRentalCar/monthlyRentalCarAdd': {},
  '/pages/monthlyRentalCar/monthlyRentalCarAddMerchant': {},
  '/pages/monthlyRentalCar/monthlyRentalCarInfo': {},
  '/pages/monthlyRentalCar/monthlyRentalCarList': {},
  '/pages/monthlyRentalCar/payRecordsPage': {},
} satisfies AreaPages
