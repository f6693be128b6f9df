import { config } from '@/config'
import { get, post } from '@/server/request'
import type { Profile } from '@/store'

/** The profile of the signed-in user. */
export const getMeInfo = get<Profile | null, []>('/sys/user/info')

export interface MerchantUser {
  userId: string
  userName: string
  userAliasName: string
  userMobile?: string | null
}
export const getUserByMerchantId = get<MerchantUser[] | null, [merchantId: string]>('/sys/user/getUserByMerchantId')
export const getUserByAgencyId = get<MerchantUser[] | null, [agencyId: string]>('/sys/user/getUserByAgencyId')

export interface RoleUser {
  userId: string
  userName: string
  userMobile: string | null
}
/** The accounts of a role, as far as the user may know them. */
export const getUserByRoleId = get<RoleUser[] | null, [roleId: string]>('/sys/user/getUserByRoleId')

type Text = string | null

/** One rating scheme of a market. The lists are array texts ("{1,2}") that belong together by position. */
export interface AssessmentConfig {
  /** "1" month, "2" quarter, "3" year. */
  assessmentCycleMany: Text
  assessmentNameMany: Text
  /** How many assessments the cycle holds. */
  assessmentTimesMany: Text
  ratingNoMany: Text
  /** Points and filed reports by cycle, such as `integralMonthSingle` and `reportNoYearMany`. */
  [field: string]: string | number | null | undefined
}

/** The merchant, agency, market or group that the user works for; each call gives its own fields. */
export interface OwnMerchant {
  merchantName: string
  merchantPhone: Text
  merchantAddress: Text
  merchantRegister: Text
  corporationName: Text
  corporationPhone: Text
  licenseCode: Text
  marketName: Text
  logoImgUrl?: Text
  /** What it may spend in the points shop. */
  availablePoints: number | null
  /** "1": a merchant without points. */
  isNotVip: Text
  /** Its grade bands, and its places in them. */
  monthGrade: Text
  quarterGrade: Text
  monthRankNumber: number | null
  rankNumber: number | null
  integral: Text
  configList: AssessmentConfig[] | null
}
export interface OwnAgency {
  agencyName: string
  agencyPhone: Text
  agencyAddress: Text
  agencyLinkMan: Text
  agencyLinkPhone: Text
  marketName: Text
}
export interface OwnMarket {
  marketName: Text
  marketPhone: Text
  province: Text
  city: Text
  respoName: Text
  respoPhone: Text
  /** Parking places. */
  carNumber: number | null
}
export interface OwnGroup {
  cliqueName: string
  cliqueLinkMan: Text
  cliqueLinkPhone: Text
  cliqueAddress: Text
}
export const myMerchant = get<OwnMerchant | null, []>('/sys/user/myMerchant')
export const myAgency = get<OwnAgency | null, []>('/sys/user/myAgency')
export const myMarket = get<OwnMarket | null, []>('/sys/user/myMarket')
export const cliqueSelectClique = get<OwnGroup | null, []>('/sys/user/myClique')

export interface MerchantSwitches {
  marketId: string
  marketName: string
  merchantName: string
  isMortgageMerchant: Text
  isMerchantAutohome: Text
  isWholesaleSaleMerchant: Text
  wholesaleDealerMerchant: Text
  merchantAddress?: Text
  respoName?: Text
  respoPhone?: Text
  /** Cars on sale, and all. */
  onSaleNum?: number | null
  numCar?: number | null
  isNotVip?: Text
  isAuthMerchant?: Text
}
/** Any one merchant, whatever its name says. */
export const myMerchantMany = get<MerchantSwitches | null, [merchantId: string]>('/sys/user/myMerchantMany')

const modify = post<{ userId: string; headUrl: string }, null>('/sys/user/modify')
/** The server goes by the session; the id is a fixed word that it expects. */
export const modifyHeadUrl = (headUrl: string) => modify({ userId: config.avatarUserId, headUrl })

const password = post<{ oldPassword: string; password: string }, null>('/sys/user/password')
export const changePassword = (form: { oldPassword: string; password: string }) =>
  password({ oldPassword: form.oldPassword, password: form.password })

interface BusinessCard {
  headUrl: string | null
  realName: string | null
  signName: string | null
  mobile: string | null
  wechatNumber: string | null
  signContent: string | null
}
/** The user's own business card. */
export const modifyUp = post<BusinessCard, null>('/sys/user/modifyUp')
