import type { GiftLimits } from '@/api/pointsMall'

export const isSoldOut = ({ isShopGoods, surplusNumber }: GiftLimits) =>
  isShopGoods === '0' && Number(surplusNumber ?? 0) <= 0

/** Why so many pieces of a gift cannot be had; nothing when they can. */
export function giftStop(gift: GiftLimits, count = 1) {
  if (gift.shopShelfStatus === '1') return '商品已下架'
  if (isSoldOut(gift)) return '商品卖光了~'
  if (gift.isShopBuy === '1' && count > Number(gift.shopBuyNumber)) return `商品限购数量为${gift.shopBuyNumber ?? 0}`
  if (gift.isShopGoods === '0' && count > Number(gift.surplusNumber)) return `商品剩余数量为${gift.surplusNumber ?? 0}`
}
