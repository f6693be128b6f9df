import { post } from '@/server/request'
import { loginSign } from '@/server/signs'

const send = post<{ sign: string; mobile: string }, null>('/applet/login/sendSmsCode')
/** The code of the shop's booking form. */
export const sendSmsCode = (mobile: string) => send({ sign: loginSign(mobile), mobile })
