import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/financialControl/addFinContrCar': {
    title: '新增金融管控车',
    load: () => import('./control/ControlFormPage.vue'),
  },
  '/pages/financialControl/finContrCarDetail': {
    title: '管控车详情',
    pullDown: true,
    load: () => import('./control/ControlDetail.vue'),
  },
  '/pages/financialControl/list': {
    title: '金融管控车',
    pullDown: true,
    buttons: [{ text: '新增', color: 'var(--brand-text)' }],
    load: () => import('./control/ControlList.vue'),
  },
  '/pages/libFinancialManager/applyRepaymentPage': {
    title: '申请还款',
    load: () => import('./loans/RepaymentPage.vue'),
  },
  '/pages/libFinancialManager/carChangeInfo': {
    title: '换车详情',
    load: () => import('./pledge/ChangeRecordPage.vue'),
  },
  '/pages/libFinancialManager/certPreAuditPage': { title: '身份预审', load: () => import('./loans/PreAudit.vue') },
  '/pages/libFinancialManager/info': {
    title: '订单详情',
    pullDown: true,
    load: () => import('./loans/OrderDetail.vue'),
  },
  '/pages/libFinancialManager/listPage': {
    title: '库融订单',
    pullDown: true,
    load: () => import('./loans/OrderList.vue'),
  },
  '/pages/libFinancialManager/logInfo': { title: '操作日志', load: () => import('./loans/LogPage.vue') },
  '/pages/libFinancialManager/monyApplyPage': {
    title: '融资申请',
    load: () => import('./application/MoneyApplication.vue'),
  },
  '/pages/libFinancialManager/pledgeChangePage': { title: '质押变更', load: () => import('./pledge/PledgeChange.vue') },
  '/pages/libFinancialManager/pledgeDetailPage': {
    title: '质押变更详情',
    load: () => import('./pledge/PledgeDetail.vue'),
  },
  '/pages/libFinancialManager/record': { title: '还款记录', load: () => import('./loans/RepaymentRecords.vue') },
  '/pages/libFinancialManager/unfreezeCar': { title: '申请解押', load: () => import('./pledge/ReleasePage.vue') },
} satisfies AreaPages
