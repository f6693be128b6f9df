import type { Advert } from '@/api/advert'
import { getUrlParam } from '@/common/texts'
import { ask, goWindow, toast } from '@/frame'
import { openLink } from '@/phone/links'
import { qx } from '@/session/power'
import { launchMiniProgram } from '@/shared/outsideApps/outsideApps'

const WHOLESALE = '/pages/carWholesale/whoLesaleList/whoLesaleList'
const REPORTS = '/pages/loosInsurance/carConditionPage/carConditionPage'

const mayBuy = () => qx('wholesalePlaza')
/** For groups and merchants both pages ask for their entry permission. */
export const BY_RIGHT = { [WHOLESALE]: mayBuy, [REPORTS]: () => qx('queryInsurance') }
/** Elsewhere the wholesale square needs a market that takes part. */
export const byMarket = (sells: () => boolean) => ({ [WHOLESALE]: () => mayBuy() && sells() })

/** Follows an advert to a web page, a page of the app or a mini program. */
export async function openAdvert(advert: Advert, allowed: Record<string, () => boolean> = {}, asks = true) {
  const { jumpType, jumpUrl, appletId } = advert
  if (jumpType === '0') return openLink(encodeURI(jumpUrl))
  if (jumpType === '1') {
    const may = allowed[jumpUrl.split('?')[0]!] ?? (() => true)
    return may() ? void goWindow(jumpUrl) : toast('请咨询客服开通')
  }
  if (jumpType !== '2') return
  const question = { text: `将跳转到${getUrlParam(jumpUrl, 'aname') ?? ''}微信小程序` }
  if (!asks || (await ask(question))) await launchMiniProgram(appletId ?? '', jumpUrl)
}
