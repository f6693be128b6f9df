import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/sellSystem/eleAccountMainPage/eleAccAuthOnePage': { title: '实名认证' },
  '/pages/sellSystem/eleAccountMainPage/eleAccAuthTwoPage': { title: '实名认证' },
  '/pages/sellSystem/eleAccountMainPage/eleAccBillsPage': { title: '账单明细' },
  '/pages/sellSystem/eleAccountMainPage/eleAccBindBankCardPage': { title: '绑定银行卡' },
  '/pages/sellSystem/eleAccountMainPage/eleAccChargePage': { title: '充值' },
  '/pages/sellSystem/eleAccountMainPage/eleAccPwdPage': { title: '交易密码' },
  '/pages/sellSystem/eleAccountMainPage/eleAccWithdrawPage': { title: '提现' },
  '/pages/sellSystem/eleAccountMainPage/eleAccountMainPage': { title: '电子账户' },
  '/pages/sellSystem/eleAccountMainPage/eleAccountRegCPage': { title: '开通电子账户' },
  '/pages/sellSystem/eleAccountMainPage/setPayPwdPage': { title: '设置交易密码' },
  '/pages/sellSystem/onlineAcc/settleStatistics/settleStatistics': { title: '结算统计' },
  '/pages/sellSystem/sellSystemPlatformPage/sellSystemPlatformPage': { title: '经销平台' },
  '/pages/sellSystem/settleBenefit/settleBenefitDetailInnerPage': { title: '车辆结算' },
  '/pages/sellSystem/settleBenefit/settleBenefitDetailPage': { title: '结算详情' },
  '/pages/sellSystem/settleBenefit/settleBenefitListPage': { title: '结算分润' },
} satisfies AreaPages
