import { getJoinCompanyInfo } from '@/api/broker'
import { ask, goWindow } from '@/frame'
import { me } from '@/session/me'
import { token } from '@/session/token'
import { useSellsystem } from '@/store/sellsystem'

/**
 * Reads afresh whether the dealer platform has admitted the merchant, and what his account allows.
 * True once he is admitted, false when he is not; nothing when another user has signed in meanwhile.
 */
export async function readMembership() {
  const { merchantId } = me
  if (!merchantId) return false
  const asked = token()
  const reply = await getJoinCompanyInfo(merchantId)
  if (token() !== asked) return
  if (reply?.code !== 200 || reply.result?.auditStatus !== '1') return false
  useSellsystem().setJoinCompanyInfo(reply.result)
  return true
}

/** The merchant's membership, also for who comes by another way than his home page. */
export async function memberId() {
  if (!useSellsystem().joinCompanyInfo.id) await readMembership()
  return useSellsystem().joinCompanyInfo.id
}

/** Without an open account nothing is traded: the user is asked to open one. */
export async function hasAccount() {
  if (useSellsystem().joinCompanyInfo.elecAccountStatus === '1') return true
  if (await ask({ title: '电子账户', text: '请先开通电子账户', yes: '确认' }))
    void goWindow('/pages/sellSystem/eleAccountMainPage/eleAccountMainPage')
  return false
}

/** An account without a trade password cannot pay. */
export async function askForPassword() {
  const { id, auditStatus, elecAccountStatus, isPassword, bankBookId } = useSellsystem().joinCompanyInfo
  if (auditStatus !== '1' || !['1', '6'].includes(elecAccountStatus ?? '') || isPassword !== '1') return
  if (await ask({ title: '交易密码', text: '未设置交易密码，是否去设置交易密码？', yes: '确认' }))
    void goWindow('/pages/sellSystem/eleAccountMainPage/setPayPwdPage', { id: bankBookId ?? '', joinId: id ?? '' })
}
