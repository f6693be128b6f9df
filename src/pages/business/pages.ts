import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/business/addBusinessOaRecodPage': { title: '新增评级记录' },
  '/pages/business/addBusinessRecodPage': { title: '新增评级记录' },
  '/pages/business/businessInfoOaPage': { title: '评级详情' },
  '/pages/business/businessInfoPage': { title: '评级详情' },
  '/pages/business/businessList': { title: '商户业务评级' },
  '/pages/business/businessListOa': { title: '员工业务评级' },
  '/pages/business/businesserList': { title: '选择业务员' },
} satisfies AreaPages
