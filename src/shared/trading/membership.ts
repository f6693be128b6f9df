import { getJoinCompanyInfo } from '@/api/broker'
import { ask, goWindow, loading, useOnTop } from '@/frame'
import { type Reply, resultOf } from '@/server/request'
import { me } from '@/session/me'
import { token } from '@/session/token'
import { type Membership, useSellsystem } from '@/store/sellsystem'

const NONE: Membership = { id: null, companyId: null, companyName: null, auditStatus: null }
/**
 * Reads the merchant's membership of the dealer platform afresh; one without any content where he has never asked for
 * it. An approved one is kept for the trade. Nothing when another user has signed in meanwhile.
 */
export async function askMembership(): Promise<Reply<Membership | null> | undefined> {
  const asked = token()
  const reply = await getJoinCompanyInfo(me.merchantId ?? '')
  if (token() !== asked) return
  if (reply?.code === 500 && reply.message === '未找到申请加入记录') return { ...reply, code: 200, result: NONE }
  if (reply?.code === 200 && reply.result?.auditStatus === '1') useSellsystem().setJoinCompanyInfo(reply.result)
  return reply
}

/** Has the dealer platform admitted the merchant? Nothing when another user has signed in meanwhile. */
export async function readMembership() {
  if (!me.merchantId) return false
  const asked = token()
  const reply = await askMembership()
  if (token() !== asked) return
  return reply?.code === 200 && reply.result?.auditStatus === '1'
}

/** The merchant's membership, also for who comes by another way than his home page. Nothing: it could not be read. */
export async function memberId() {
  const known = () => useSellsystem().joinCompanyInfo.id
  if (known() || !me.merchantId) return known()
  loading()
  return resultOf(await askMembership()) && known()
}

/** Without an open account nothing is traded: the user is asked to open one. */
export async function hasAccount() {
  const isOpen = () => useSellsystem().joinCompanyInfo.elecAccountStatus === '1'
  if (isOpen()) return true
  const isSeen = useOnTop()
  // What did not come yet is no refusal.
  loading()
  const found = resultOf(await askMembership())
  if (isOpen()) return true
  if (!found || !isSeen()) return false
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
