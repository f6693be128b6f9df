import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/financialControl/addFinContrCar': { title: '新增金融管控车' },
  '/pages/financialControl/finContrCarDetail': { title: '管控车详情' },
  '/pages/financialControl/list': { title: '金融管控车' },
  '/pages/libFinancialManager/applyRepaymentPage': { title: '申请还款' },
  '/pages/libFinancialManager/carChangeInfo': { title: '换车详情' },
  '/pages/libFinancialManager/certPreAuditPage': { title: '身份预审' },
  '/pages/libFinancialManager/info': { title: '订单详情' },
  '/pages/libFinancialManager/listPage': { title: '库融订单' },
  '/pages/libFinancialManager/logInfo': { title: '操作日志' },
  '/pages/libFinancialManager/monyApplyPage': { title: '融资申请' },
  '/pages/libFinancialManager/pledgeChangePage': { title: '质押置换' },
  '/pages/libFinancialManager/pledgeDetailPage': { title: '质押详情' },
  '/pages/libFinancialManager/record': { title: '还款记录' },
  '/pages/libFinancialManager/unfreezeCar': { title: '车辆解押' },
} satisfies AreaPages
