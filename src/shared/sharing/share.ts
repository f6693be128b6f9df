import { shareConfig } from '@/config/share'
import { me } from '@/session/me'
import { marketSide } from '@/session/power'

/** The mini program that shared cards open: some markets have their own. */
export function getShareOriAppId(): string {
  const { APPID, isRelease, SPECIAL_MARKETS_CONFIGS } = shareConfig
  if (!isRelease || !marketSide()) return APPID
  const marketId = me.marketId
  return SPECIAL_MARKETS_CONFIGS.find((market) => market.marketId === marketId)?.APPID ?? APPID
}

export const isSpecialShareApplet = () => getShareOriAppId() !== shareConfig.APPID
