import { settings as env } from './settings'

interface OwnMiniProgram {
  marketId: string
  APPID: string
  /** Base of the market's QR codes, ending in "?shareId=". */
  qrCodeUrl: string
}

/** What shared cards and codes open. */
export const shareConfig = {
  APPID: env.VITE_SHARE_APPID ?? 'gh_share',
  isRelease: !env.VITE_SANDBOX,
  SPECIAL_MARKETS_CONFIGS: [] as OwnMiniProgram[],
}
