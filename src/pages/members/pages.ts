import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/member/cMemberAdminChangeTab': { title: '切换会员类型', load: () => import('./consumers/ChangeType.vue') },
  '/pages/member/cMemberAdminInfo': { title: '会员详情', load: () => import('./consumers/ConsumerDetail.vue') },
  '/pages/member/cMemberAdminList': {
    title: '车市会员',
    pullDown: true,
    load: () => import('./consumers/ConsumerList.vue'),
  },
  '/pages/member/certifiedMemberInfo': { title: '认证详情', load: () => import('./consumers/ApplicationDetail.vue') },
  '/pages/member/certifiedMemberList': {
    title: '认证会员',
    pullDown: true,
    load: () => import('./consumers/ApplicationList.vue'),
  },
  '/pages/member/selectStaffsPage': {
    search: { placeholder: '请输入姓名或手机号' },
    load: () => import('./coupons/ChooseStaff.vue'),
  },
  '/pages/member/verificationAdminInfo': { title: '核销详情', load: () => import('./coupons/UsedCoupon.vue') },
  '/pages/member/verificationAdminList': {
    title: '核销管理',
    pullDown: true,
    load: () => import('./coupons/UsedCoupons.vue'),
  },
  '/pages/member/verificationCard': { title: '卡券核销', load: () => import('./coupons/VerifyCoupon.vue') },
  '/pages/member/verificationCardFail': { title: '核销失败', load: () => import('./coupons/CouponMissing.vue') },
  '/pages/member/verificationCardSuccess': { title: '确认核销', load: () => import('./coupons/CouponFound.vue') },
  '/pages/merchantMembers/merchantBalanceDetailPage': {
    title: '商户余额',
    pullDown: true,
    load: () => import('./balance/BalanceDetail.vue'),
  },
  '/pages/merchantMembers/authSetting': { title: '授权设置', load: () => import('./balance/AuthSetting.vue') },
  '/pages/merchantMembers/checkPayPermissionManagerPage': {
    title: '检测支付权限管理',
    load: () => import('./balance/Operators.vue'),
  },
  '/pages/merchantMembers/addOperatorPage': { title: '新增操作人', load: () => import('./balance/AddOperators.vue') },
  '/pages/merchantMembers/newAddOrderPage': { title: '新增订单', load: () => import('./ordering/NewOrder.vue') },
  '/pages/merchantMembers/chooseCarPage': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./ordering/ChooseCar.vue'),
  },
  '/pages/merchantMembers/consumeRecordsPage': {
    title: '消费记录',
    pullDown: true,
    load: () => import('./balance/ConsumeRecords.vue'),
  },
} satisfies AreaPages
