import { useUserinfo } from '@/store'

/** The company of a user who works for one: he sees its cars and no others. */
export function ownCompany() {
  const { roleName, financeCompanyId, financeCompanyName } = useUserinfo().userinfo
  return roleName === '金融公司' ? { financeCompanyId, financeCompanyName } : undefined
}
