import { loginSign } from '@/server/signs'

import { type Ask, open, serve, told } from '../serve'

const overMobile = ({ body }: Ask) => loginSign(String(body.mobile))

serve('/applet', { 'POST login/sendSmsCode': open(() => told('短信发送成功'), overMobile) })
