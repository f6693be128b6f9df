import { marketCard } from '@/api/csCar'
import { cliqueSelectClique } from '@/api/sysUser'
import { selectMerchant } from '@/api/tinyShop'
import { config } from '@/config'
import { shareConfig } from '@/config/share'
import { toast } from '@/frame'
import { me } from '@/session/me'
import { shopRole } from '@/session/shopRole'

/** What a shop says of itself on posters, codes and cards. */
export interface ShopFace {
  title: string
  phone: string
  address: string
  logo: string
}
export const MARKET_LOGO = `${config.staticHost}microShop/market_defult.png`
export const MERCHANT_LOGO = `${config.staticHost}microShop/merchan_defult.png`

/** Before it is known, and where there is none, a share names no number. */
export const countOfCars = (count: number) => (count ? `${count}辆` : '')

const face = (title?: string | null, phone?: string | null, address?: string | null, logo = MARKET_LOGO): ShopFace => ({
  title: title ?? '',
  phone: phone ?? '',
  address: address ?? '',
  logo,
})

export async function marketFace(): Promise<ShopFace | undefined> {
  const { market, logo } = (await marketCard({ marketId: me.marketId }))?.result ?? {}
  return (
    market && face(market.marketName, market.marketPhone, market.marketAddress, logo || market.logoImg || MARKET_LOGO)
  )
}
/** The user's own shop. Nothing when it could not be read, which the user has been told, or when he has none. */
export async function shopFace(): Promise<ShopFace | undefined> {
  switch (shopRole()?.role) {
    case '0':
      return face(shareConfig.platform.posterTitle, '', '', shareConfig.platform.logo)
    case '1': {
      const reply = await cliqueSelectClique()
      if (reply && reply.code !== 200) toast(reply.message)
      const group = reply?.code === 200 ? reply.result : undefined
      return group ? face(group.cliqueName, group.cliqueLinkPhone, group.cliqueAddress) : undefined
    }
    case '2':
      return marketFace()
    case '3': {
      const merchant = (await selectMerchant({ relationId: me.merchantId ?? '' }))?.result
      if (!merchant) return
      const { merchantName, merchantPhone, merchantAddress, logoImgUrl } = merchant
      return face(merchantName, merchantPhone, merchantAddress, logoImgUrl || MERCHANT_LOGO)
    }
  }
}
