import { defineStore } from 'pinia'

/** The merchant's membership of the dealer platform. */
export interface Membership {
  id: string | null
  companyId: string | null
  companyName: string | null
  /** "1" approved. */
  auditStatus: string | null
  auditRejectCause?: string | null
  merchantName?: string | null
  /** "1": the electronic account is open. */
  elecAccountStatus?: string | null
  balanceAcctId?: string | null
  bankBookId?: string | null
  isPassword?: string | null
  isRedDot?: string | null
  regType?: string | null
  subjectType?: string | null
  accountType?: string | null
  [field: string]: unknown
}

export const useSellsystem = defineStore('sellsystem', {
  state: () => ({
    joinCompanyInfo: { id: null, companyId: null, companyName: null, auditStatus: null } as Membership,
  }),
  actions: {
    setJoinCompanyInfo(membership: Membership) {
      this.joinCompanyInfo = membership
    },
  },
})
