import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/libFinancialManager/applyRepaymentPage': {},
  '/pages/libFinancialManager/carChangeInfo': {},
  '/pages/libFinancialManager/certPreAuditPage': {},
  '/pages/libFinancialManager/info': {},
  '/pages/libFinancialManager/listPage': {},
  '/pages/libFinancialManager/logInfo': {},
  '/pages/libFinancialManager/monyApplyPage': {},
  '/pages/libFinancialManager/pledgeChangePage': {},
  '/pages/libFinancialManager/pledgeDetailPage': {},
  '/pages/libFinancialManager/record': {},
  '/pages/libFinancialManager/unfreezeCar': {},
} satisfies AreaPages
