import { listed, settings as env } from './settings'

interface OwnMiniProgram {
  marketId: string
  APPID: string
  /** Base of the market's QR codes, ending in "?shareId=". */
  qrCodeUrl: string
}

/** "671=gh_x=https://…?shareId=": the base may hold further signs of equality. */
const ownPrograms = (text?: string): OwnMiniProgram[] =>
  listed(text).map((entry) => {
    const [marketId = '', APPID = '', ...base] = entry.split('=')
    return { marketId, APPID, qrCodeUrl: base.join('=') }
  })

const web = env.VITE_SHARE_WEB || '/host/shop/'

/** What shared cards, links and codes open. */
export const shareConfig = {
  APPID: env.VITE_SHARE_APPID ?? 'gh_share',
  /** Of the short-video app. */
  douAppId: env.VITE_SHARE_DOU_APPID ?? 'tt_share',
  /** Base of the shop's web pages; like the codes' it may lie on the app's own host. */
  WEBURL: web,
  wdPosterQrCodeUrl: env.VITE_SHARE_CODE ?? `${web}lyzhcs?shareId=`,
  /** Markets have mini programs and codes of their own. */
  isRelease: true,
  SPECIAL_MARKETS_CONFIGS: ownPrograms(env.VITE_SHARE_MARKETS),
  SPECIAL_MARKETS_CONFIGS_DOU: ownPrograms(env.VITE_SHARE_DOU_MARKETS),
  /** What the platform's own cards and posters say. */
  platform: {
    name: '澜驭智慧车市',
    posterTitle: '澜驭云枢智慧车市',
    company: '澜驭云枢',
    address: '浙江省杭州市滨江区江南大道588号',
    slogan: '真实车况、诚信优选，买放心二手车！',
    logo: `${env.VITE_STATIC_HOST ?? '/host/'}apk/logo.png`,
  },
}
