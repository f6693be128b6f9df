import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/member/cMemberAdminChangeTab': { title: '切换会员类型' },
  '/pages/member/cMemberAdminInfo': { title: '会员详情' },
  '/pages/member/cMemberAdminList': { title: '车市会员' },
  '/pages/member/certifiedMemberInfo': { title: '认证详情' },
  '/pages/member/certifiedMemberList': { title: '认证会员' },
  '/pages/member/selectStaffsPage': { title: '选择核销员工' },
  '/pages/member/verificationAdminInfo': { title: '核销详情' },
  '/pages/member/verificationAdminList': { title: '核销管理' },
  '/pages/member/verificationCard': { title: '卡券核销' },
  '/pages/member/verificationCardFail': { title: '核销失败' },
  '/pages/member/verificationCardSuccess': { title: '确认核销' },
} satisfies AreaPages
