import { setSessionid } from '@/common/ids'
import { wholeAddress } from '@/common/webAddress'
import { shareConfig } from '@/config/share'
import { toast } from '@/frame'
import { me } from '@/session/me'
import { shopRole } from '@/session/shopRole'
import { buriedPointsCommon } from '@/shared/menu/usageLog'

import { shortSaveUrl } from './shortLink'

const SHOP = '/pages/microShop'
/** The pages that are shared or called from, as the log of visits names them, and where they lie in the app. */
export const SHARED_PAGES = {
  index: ['首页', `${SHOP}/shopHome/shopHome`],
  carList: ['全部车源', `${SHOP}/shopCarList/shopCarList`],
  secKill: ['限时秒杀', `${SHOP}/seckillCar/seckillCar`],
  carinfo: ['车辆详情', `${SHOP}/shopCarInfo/shopCarInfo`],
  marketServe: ['市场服务', `${SHOP}/shopServe/shopServe`],
  marketAbout: ['关于我们', `${SHOP}/shopAbout/shopAbout`],
  poster: ['微店海报', `${SHOP}/printPage/wdPosterInfo/wdPosterInfo`],
  code: ['微店二维码', `${SHOP}/printPage/wdQrCode/wdQrCode`],
  businessCard: ['智能名片', `${SHOP}/businessCard/cardIndex/cardIndex`],
  manyCarMarking: ['营销神器', `${SHOP}/printPage/marketingArtifactList/marketingArtifactList`],
} as const
export type SharedPage = keyof typeof SHARED_PAGES

interface Logged {
  /** The page's name when absent. */
  title?: string
  logo: string
  /** What the page is called in the list of visits. */
  linkTitle: string
  /** Behind the page's route: "id=7". */
  query?: string
  shareId?: string
  carId?: string | null
  wholesaleType?: '0' | '1'
}
const logUse = (type: '1' | '3', page: SharedPage, { title, logo, linkTitle, query, shareId, ...car }: Logged) => {
  const [name, route] = SHARED_PAGES[page]
  return buriedPointsCommon({
    name,
    title: title || name,
    type,
    page: { shareUrlLogo: logo, shareUrlTitle: linkTitle, pagePath: `app:${route}${query ? `?${query}` : ''}` },
    shareId,
    id: car.carId,
    wholesaleType: car.wholesaleType,
  })
}
/** Beside the call, which goes out in any case. */
export const logCall = (page: SharedPage, logged: Logged) => void logUse('1', page, logged)
/** A share without a log has no figures: false tells the user, and nothing may leave the app. */
export async function logShare(page: SharedPage, logged: Logged & { shareId: string }) {
  const stored = await logUse('3', page, logged)
  if (!stored) toast('分享失败,请稍后重试')
  return stored
}

/** The own mini program and codes of a market; most have none. */
const ownOf = (table: 'SPECIAL_MARKETS_CONFIGS' | 'SPECIAL_MARKETS_CONFIGS_DOU', marketId?: string | null) =>
  shareConfig.isRelease && marketId ? shareConfig[table].find((market) => market.marketId === marketId) : undefined
/** The market whose own mini program the shop's shares open: those of its people and of its merchants. */
export const sharedMarket = () => (['2', '3'].includes(shopRole()?.role ?? '') ? me.marketId : null)

export const miniPath = (query: Record<string, string>) =>
  `pages/index/index?${Object.entries(query)
    .map(([key, value]) => `${key}=${value}`)
    .join('&')}`

/** What can be sent out for a share. All of it carries the id alone. */
export function carriers(shareId: string, marketId?: string | null) {
  const own = ownOf('SPECIAL_MARKETS_CONFIGS', marketId)
  const path = miniPath({ shareId })
  return {
    shareId,
    link: wholeAddress(shareConfig.WEBURL) + path,
    /** The text of a QR code. */
    code: wholeAddress(own?.qrCodeUrl ?? shareConfig.wdPosterQrCodeUrl) + shareId,
    card: { id: own?.APPID ?? shareConfig.APPID, path, webUrl: wholeAddress(shareConfig.WEBURL) + shareId },
    shortVideo: { appid: ownOf('SPECIAL_MARKETS_CONFIGS_DOU', marketId)?.APPID ?? shareConfig.douAppId, url: path },
  }
}
export type Share = ReturnType<typeof carriers>

/**
 * Keeps the record of a new share and gives what can be sent out for it. Nothing when the server has not kept it:
 * its link would lead nowhere, and the user has been told.
 */
export async function newShare(
  record: { pageName: string; [field: string]: unknown },
  { marketId, named }: { /** Whose own mini program it opens. */ marketId?: string | null; named?: boolean } = {},
): Promise<Share | undefined> {
  const shareId = setSessionid()
  const share = carriers(shareId, marketId)
  const special = named && share.card.id !== shareConfig.APPID ? { specialConfig: share.card.id } : {}
  const { merchantId, cliqueId, userId } = me
  const own = { merchantId, marketId: me.marketId, cliqueId, userId }
  const content = { shareId, role: shopRole()?.role, ...own, ...record, ...special }
  return (await shortSaveUrl(shareId, JSON.stringify(content))) ? share : undefined
}
