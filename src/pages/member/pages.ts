import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/member/cMemberAdminChangeTab': {},
  '/pages/member/cMemberAdminInfo': {},
  '/pages/member/cMemberAdminList': {},
  '/pages/member/certifiedMemberInfo': {},
  '/pages/member/certifiedMemberList': {},
  '/pages/member/selectStaffsPage': {},
  '/pages/member/verificationAdminInfo': {},
  '/pages/member/verificationAdminList': {},
  '/pages/member/verificationCard': {},
  '/pages/member/verificationCardFail': {},
  '/pages/member/verificationCardSuccess': {},
} satisfies AreaPages
