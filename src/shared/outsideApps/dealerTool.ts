import { config } from '@/config'
import { emitEvent } from '@/frame'
import { clearLaunchText, launchText } from '@/phone/app'
import { os } from '@/phone/device'
import { currentPower } from '@/session/power'
import { token } from '@/session/token'
import { useTabbar } from '@/store'

import { type AuthReply, backAuthFun, type DealerToolRequest, isFromDealerTool } from './outsideApps'

declare module '@/frame/events' {
  interface AppEvents {
    /** The dealer tool's answer to a binding that this app asked for. */
    dataFromDasoucheIos: unknown
  }
}

const REQUEST = 'vevevadov'
const ANSWER = 'vovazurevod'

/** What a link of the dealer tool carries behind its first "=". */
const linked = (link: string): unknown => JSON.parse(decodeURIComponent(link.slice(link.indexOf('=') + 1)))

/** The request with which the dealer tool has opened the app; an address cannot bring one. */
export function pendingRequest(): DealerToolRequest | undefined {
  const text = launchText()
  if (!text || !config.isAuthRelease) return
  const isLink = text.startsWith(`${REQUEST}://`)
  if (isLink && os() !== 'ios') return
  try {
    const request = (isLink ? linked(text) : JSON.parse(text)) as DealerToolRequest | null
    if (request && (isLink || request.scheme === REQUEST) && isFromDealerTool(request)) return request
  } catch {
    // Some other text that opened the app.
  }
}

/** An answered request is used up: kept, it would throw the user back to the dealer tool for ever. */
export function replyToDealerTool(reply: Omit<AuthReply, 'data'>, request: DealerToolRequest) {
  clearLaunchText()
  useTabbar().setIsAuth()
  return backAuthFun({ ...reply, data: null }, request)
}

/** True when the app was opened to authorise the dealer tool. Only a merchant's owner may; others are refused. */
export function answerDealerTool(): boolean {
  const request = pendingRequest()
  if (!request) return false
  if (currentPower('merchan')) useTabbar().reLaunchAuthPage()
  else void replyToDealerTool({ code: '500', message: '澜驭端请使用车商负责人账号登录' }, request)
  return true
}

/** The app came to the front, perhaps by a link of the dealer tool. */
export function handleLaunchText() {
  const text = launchText()
  if (!text.startsWith(`${ANSWER}://`)) return token() ? answerDealerTool() : false
  // On Android the answer comes through the tool's own plugin.
  if (os() !== 'ios') return false
  clearLaunchText()
  try {
    emitEvent('dataFromDasoucheIos', linked(text))
  } catch {
    // Nothing that the binding page could use.
  }
  return true
}
