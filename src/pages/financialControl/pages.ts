import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/financialControl/addFinContrCar': {},
  '/pages/financialControl/finContrCarDetail': {},
  '/pages/financialControl/list': {},
} satisfies AreaPages
