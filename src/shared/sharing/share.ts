import { shareConfig } from '@/config/share'
import { storage } from '@/phone/storage'
import { somePower } from '@/session/power'

/** The mini program that shared cards open: some markets have their own. */
export function getShareOriAppId(): string {
  const { APPID, isRelease, SPECIAL_MARKETS_CONFIGS } = shareConfig
  if (!isRelease || !somePower(['market', 'marketstaff'])) return APPID
  const marketId = storage.get('marketId')
  return SPECIAL_MARKETS_CONFIGS.find((market) => market.marketId === marketId)?.APPID ?? APPID
}

export const isSpecialShareApplet = () => getShareOriAppId() !== shareConfig.APPID
