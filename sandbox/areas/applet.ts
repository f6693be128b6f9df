import { loginSign } from '@/server/signs'

import { type Ask, open, serve } from '../serve'
import { sendTo } from './csCar'

const overMobile = ({ body }: Ask) => loginSign(String(body.mobile))

serve('/applet', { 'POST login/sendSmsCode': open(({ body }) => sendTo(String(body.mobile)), overMobile) })
