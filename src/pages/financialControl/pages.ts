import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/financialControl/addFinContrCar': { title: '新增金融管控车' },
  '/pages/financialControl/finContrCarDetail': { title: '管控车详情' },
  '/pages/financialControl/list': { title: '金融管控车' },
} satisfies AreaPages
