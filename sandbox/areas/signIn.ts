import { accessKeySign, decryptPassword, loginSign } from '@/server/signs'

import { picture } from '../host'
import { hexId } from '../make'
import { captcha } from '../pictures'
import { accountsOf, recordOf, tokenOf, type User, users } from '../records/users'
import { type Ask, open, refuse, serve, told } from '../serve'

const overName = ({ body }: Ask) => loginSign(String(body.username))

const entry = (user: User) => ({
  userId: user.userId,
  marketId: user.marketId ?? null,
  marketName: user.marketName ?? user.cliqueName ?? '澜驭平台',
  merchantName: user.merchantName ?? null,
  realName: user.realName,
  roleName: user.roleName,
})

function signIn({ body }: Ask, inMarket: (user: User) => boolean = () => true) {
  const wrong = '用户名或密码错误'
  const user = accountsOf(body.username).find(inMarket) ?? refuse(wrong)
  let password: string | undefined
  try {
    password = decryptPassword(body.password, body.date)
  } catch {
    // Encrypted with another time than the one beside it.
  }
  if (password !== user.password) refuse(wrong)
  if (user.status === '0') refuse('账号已被禁用，请联系管理员')
  return { Authentication: tokenOf(user) }
}

serve('/sys', {
  'POST sLoginInfo': open(({ body }) => accountsOf(body.username).map(entry), overName),
  'GET user/getUserByToken': ({ user }) => recordOf(user),
  'GET menu/appNewNav': ({ user }) => user.perms.map((perms) => ({ perms, type: perms.includes(':') ? 2 : 0 })),
  'POST getLoginToken': ({ user, body }) => {
    const other = users.find(body.userId)
    // One's own accounts only: they share the mobile number.
    if (other?.mobile !== user.mobile) refuse('账号不存在')
    return { Authentication: tokenOf(other as User) }
  },
  'POST user/forgotPassword': open(
    ({ body }) => {
      const accounts = accountsOf(body.mobile)
      if (!accounts.length) refuse('手机号未注册')
      if (body.code !== smsCode) refuse('验证码错误')
      for (const account of accounts) account.password = body.password
      return told('密码重置成功')
    },
    () => accessKeySign(),
  ),
})

serve('/app/login', {
  'POST AUTH_SHOPAPP_LOGIN': open((ask) => signIn(ask)),
  'POST AUTH_SHOPAPP_SLOGIN': open((ask) => signIn(ask, (user) => user.marketId === ask.body.marketId), overName),
})

/** What every text message of the sandbox says. */
export const smsCode = '123456'

serve('/verify', {
  'POST sendSms': open(
    ({ body }) => (accountsOf(body.mobile).length ? told('短信发送成功') : refuse('手机号未注册')),
    () => accessKeySign(),
  ),
})

/** The four digits on the picture of this name. */
const captchaOf = (uuid: string) => String(parseInt(hexId('captcha', uuid).slice(0, 6), 16) % 10_000).padStart(4, '0')
serve('/register', {
  'GET verificationCode/captcha.jpg': open(({ body }) => picture(captcha(captchaOf(body.uuid)))),
  'POST sendMail/send': open(({ body }) =>
    body.captcha === captchaOf(body.uuid) ? told('提交成功') : refuse('验证码错误'),
  ),
})
