import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/testAddCar/submitTestAddCarDonePage': {},
  '/pages/testAddCar/testAddCarPage': {},
} satisfies AreaPages
