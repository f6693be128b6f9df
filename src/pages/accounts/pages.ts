import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/sellSystem/eleAccountMainPage/eleAccAuthOnePage': {
    title: '实名认证',
    load: () => import('./password/PhoneCheck.vue'),
  },
  '/pages/sellSystem/eleAccountMainPage/eleAccAuthTwoPage': {
    title: '实名认证',
    load: () => import('./password/CodeEntry.vue'),
  },
  '/pages/sellSystem/eleAccountMainPage/eleAccBillsPage': { title: '账单明细', load: () => import('./Bills.vue') },
  '/pages/sellSystem/eleAccountMainPage/eleAccBindBankCardPage': {
    title: '绑定银行卡',
    shrinks: true,
    load: () => import('./BindCard.vue'),
  },
  '/pages/sellSystem/eleAccountMainPage/eleAccChargePage': { title: '充值', load: () => import('./TopUp.vue') },
  '/pages/sellSystem/eleAccountMainPage/eleAccPwdPage': {
    title: '交易密码',
    load: () => import('./password/PasswordMenu.vue'),
  },
  '/pages/sellSystem/eleAccountMainPage/eleAccWithdrawPage': { title: '提现', load: () => import('./Withdrawal.vue') },
  '/pages/sellSystem/eleAccountMainPage/eleAccountMainPage': {
    title: '电子账户',
    shrinks: true,
    load: () => import('./AccountPage.vue'),
  },
  '/pages/sellSystem/eleAccountMainPage/eleAccountRegCPage': {
    title: '开通电子账户',
    shrinks: true,
    load: () => import('./registration/SellerRegistration.vue'),
  },
  '/pages/sellSystem/eleAccountMainPage/setPayPwdPage': {
    title: '设置交易密码',
    load: () => import('./password/PasswordEntry.vue'),
  },
  '/pages/sellSystem/onlineAcc/settleStatistics/settleStatistics': {
    title: '结算统计',
    pullDown: true,
    load: () => import('./settlements/SettlementStatistics.vue'),
  },
  '/pages/sellSystem/sellSystemPlatformPage/sellSystemPlatformPage': {
    title: '经销平台',
    load: () => import('./JoinPage.vue'),
  },
  '/pages/sellSystem/settleBenefit/settleBenefitDetailInnerPage': {
    title: '车辆结算',
    load: () => import('./settlements/CarSettlementPage.vue'),
  },
  '/pages/sellSystem/settleBenefit/settleBenefitDetailPage': {
    title: '结算详情',
    load: () => import('./settlements/SettlementDetail.vue'),
  },
  '/pages/sellSystem/settleBenefit/settleBenefitListPage': {
    title: '结算分润',
    pullDown: true,
    load: () => import('./settlements/SettlementList.vue'),
  },
} satisfies AreaPages
