import { defineStore } from 'pinia'

/** The signed-in user as the server knows him. Flags and ids are texts. */
export interface UserRecord {
  userId: string
  username: string
  realName?: string
  mobile: string
  /** Null for an administrator. */
  deptName: string | null
  groupName: string | null
  roleId: string
  roleName: string
  cliqueId: string
  cliqueName: string
  marketId: string
  marketName: string
  /** The group of an inspector. */
  groupId: string
  merchantId: string
  merchantName: string
  agencyId: string
  agencyName: string
  isWholesaleSaleMerchant: string
  wholesaleDealerMerchant: string
  isWholesaleSaleMerchantUser: string
  wholesaleDealerUser: string
  isMarketMember: string
  isMerchantMember: string
  isAgencyMember: string
  isMarketAutohome: string
  isMerchantAutohome: string
  dealerId: string
  financeCompanyId: string
  financeCompanyName: string
}

export const useUserinfo = defineStore('userinfo', {
  state: () => ({
    userinfo: {} as Partial<UserRecord>,
    /** The role in the business records. */
    businessInfo: { role: null as number | string | null },
  }),
  actions: {
    setUserInfo(record: Partial<UserRecord>) {
      this.userinfo = record
    },
    /** Overwrites single fields, the member flags mostly. */
    setUserInfoMember(fields?: Partial<UserRecord> | null) {
      Object.assign(this.userinfo, fields)
    },
    setUserInfoDealerId(dealerId?: string | null) {
      if (dealerId) this.userinfo.dealerId = dealerId
    },
    setBusinessRole(role: number | string | null) {
      this.businessInfo.role = role
    },
    clearState() {
      this.$reset()
    },
  },
})
