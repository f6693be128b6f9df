import { bindingSendMsg } from '@/api/souche'
import { getMeInfo } from '@/api/sysUser'
import { isPhone } from '@/common/checks'
import { loading, toast } from '@/frame'
import { inWords } from '@/server/request'
import { merchantSide } from '@/session/power'
import { useMeinfo } from '@/store'

/** The home page and the workbench go by the user's profile, which tells of his shop at the dealer tool. */
export async function refreshProfile() {
  if (!merchantSide()) return
  const reply = await getMeInfo()
  if (reply?.code === 200 && reply.result) useMeinfo().setMeInfo(reply.result)
}

/** True once a code is on its way to the phone. */
export async function sendCode(phone: string) {
  if (!phone.trim()) return void toast('请输入手机号')
  if (!isPhone(phone)) return void toast('请输入正确的手机号')
  loading()
  const reply = await inWords(() => bindingSendMsg(phone))
  if (reply) toast(reply.code === 200 ? '发送成功' : reply.message)
  return reply?.code === 200
}
