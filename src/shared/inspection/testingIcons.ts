import { config } from '@/config'

type Badge = [ours: string, hosted: string]
function badge(testAssay?: string | number | null, marketId?: string | null, cardTypeName?: string | null): Badge {
  const { zalun, torvo, quenta } = config.badgeMarkets
  if (marketId && marketId === zalun) return ['zalun_newicon', 'zalun_newicon_new']
  if (marketId && marketId === torvo) {
    if (cardTypeName === 'S级认证') return ['icon_auth_s', 'icon_auth_s_new']
    if (cardTypeName === 'A级认证') return ['icon_auth_a', 'icon_auth_a_new']
    return ['torvo_testingIcon', 'torvo_testingIcon_new']
  }
  if (marketId && marketId === quenta && ['3', '4', '6'].includes(String(testAssay)))
    return ['renzheng_icon', 'renzheng_icon_new']
  return ['fangxin_icon', 'fangxin_icon_new']
}
/** The badge of an inspected car, by its market and kind of inspection. */
export const testingIconFilter = (...car: Parameters<typeof badge>) => `/static/testing/${badge(...car)[0]}.png`
/** The same badge on the picture host. */
export const testingIconFilterNew = (...car: Parameters<typeof badge>) => `/carInfo/${badge(...car)[1]}.png`

const NAMES: Record<string, string> = {
  fangxin_icon: '放心车',
  renzheng_icon: '认证车',
  zalun_newicon: '金陵认证',
  torvo_testingIcon: '检测认证',
  icon_auth_s: 'S级认证',
  icon_auth_a: 'A级认证',
}
/** What the badge says, for where it is drawn as text. */
export const testingBadgeName = (...car: Parameters<typeof badge>) => NAMES[badge(...car)[0]]
