import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/business/addBusinessOaRecodPage': {},
  '/pages/business/addBusinessRecodPage': {},
  '/pages/business/businessInfoOaPage': {},
  '/pages/business/businessInfoPage': {},
  '/pages/business/businessList': {},
  '/pages/business/businessListOa': {},
  '/pages/business/businesserList': {},
} satisfies AreaPages
