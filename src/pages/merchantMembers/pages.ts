import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/merchantMembers/merchantBalanceDetailPage': { title: '商户余额', pullDown: true },
  '/pages/merchantMembers/authSetting': { title: '授权设置' },
  '/pages/merchantMembers/checkPayPermissionManagerPage': { title: '检测支付权限管理' },
  '/pages/merchantMembers/addOperatorPage': { title: '新增操作人' },
  '/pages/merchantMembers/newAddOrderPage': { title: '新增订单' },
  '/pages/merchantMembers/chooseCarPage': { title: '选择车辆' },
  '/pages/merchantMembers/consumeRecordsPage': { title: '消费记录' },
} satisfies AreaPages
