import type { UserCard } from '@/api/csCar'
import { config } from '@/config'
import { shareConfig } from '@/config/share'
import { shopRole } from '@/session/shopRole'
import { MARKET_LOGO } from '@/shared/sharing/shopFace'

const picture = (name: string) => `${config.staticHost}microShop/${name}.png`
const SLOGAN = '真实车况、诚信优选，买放心二手车！'

/** What a card says where its holder has said nothing, and whose it is. */
export function cardFace(info: UserCard) {
  const { platform } = shareConfig
  const own: Record<string, (string | null | undefined)[]> = {
    0: ['超级管理员', platform.logo, platform.company, platform.address, platform.slogan, 'jituan-head2'],
    1: ['集团管理员', MARKET_LOGO, info.cliqueName, info.cliqueAddress, SLOGAN, 'jituan-head2'],
    2: ['市场管理员', MARKET_LOGO, info.marketName, info.marketAddress, SLOGAN, 'market-head2'],
    3: [
      '金牌顾问',
      picture('merchat_shop'),
      info.merchantName,
      [info.marketName, info.merchantAddress].filter(Boolean).join(' | '),
      SLOGAN,
      'merchant-head2',
    ],
  }
  const [label, logo, company, address, slogan, head] = own[shopRole()?.role ?? ''] ?? []
  return {
    name: info.realName || info.username || '',
    label: info.signName || label || '',
    logo: logo ?? '',
    company: company ?? '',
    address: address ?? '',
    signature: info.signContent || slogan || '',
    avatar: info.headUrl || (head ? picture(head) : ''),
    mobile: info.mobile ?? '',
    wechat: info.wechatNumber ?? '',
  }
}
/** What the holder has not told himself does not count. */
export const isCardOpen = ({ realName, signName, mobile, wechatNumber, signContent }: UserCard) =>
  ![realName, signName, mobile, wechatNumber, signContent].every(Boolean)
