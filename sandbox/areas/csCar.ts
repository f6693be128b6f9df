import { getSign } from '@/server/signs'

import { dice, hexId } from '../make'
import { cars } from '../records/cars'
import { enteredClue } from '../records/clues'
import { markets } from '../records/markets'
import { merchants } from '../records/merchants'
import { cardOf, onSale, services, shopCar, shopCars, shopMarket } from '../records/shops'
import { users } from '../records/users'
import { type Ask, type Handler, open, page, refuse, serveOpen, told } from '../serve'
import { table } from '../tables'

const signed = (handler: Handler) => open(handler, getSign)
/** A shop shows nothing to somebody who names none. */
const ofShop = ({ body }: Ask) =>
  body.relationId || body.marketId ? page(shopCars(body), body) : page([], { pageNum: 1, pageSize: 15 })

serveOpen('/csCar', {
  'POST getHomeCar': signed(({ body }) => page(shopCars(body), body)),
  'POST getCarGoods': signed(({ body: { marketId, merchantId, cliqueId, ...body } }) =>
    page(
      shopCars({ marketId, merchantId, cliqueId }, ({ firstTesting }) => firstTesting === '2'),
      body,
    ),
  ),
  'POST getHomeCarTop': signed(({ body }) => ({ secshaCar: shopCars(body, onSale) })),
  'POST getTopCarGoods': signed(({ body }) => ({ secshaCar: shopCars(body, onSale) })),
  'POST getHomeSecshaCar': signed(({ body }) => page(shopCars(body, onSale), body)),
  'POST jzgValuationCard': signed(({ body }) => {
    spend(body.linkPhone, body.sCode)
    const { number } = dice(`value ${body.trimId}`)
    // No prices for one in eight styles; one grade is missing for another.
    const kind = parseInt(hexId(body.trimId).slice(0, 2), 16) % 8
    if (!kind) return null
    const mid = number(6, 40, 2) * Math.max(0.3, 1 - body.mileageStr / 400_000)
    const band = (part: number) => {
      const price = (share: number) => Number((mid * part * share).toFixed(2))
      return { low: price(0.95), mid: price(1), up: price(1.05) }
    }
    const grades = (part: number) => ({ a: kind === 1 ? null : band(part * 1.04), b: band(part), c: band(part * 0.95) })
    return { c2BPrices: grades(0.92), b2CPrices: grades(1) }
  }),
})

serveOpen('/car', {
  'POST shareFindCarById': ({ body }) => {
    const car = cars.find(body.id)
    return car?.state === '1' ? shopCar(car) : refuse('车辆不存在或已下架')
  },
  'POST getCarVdian': ofShop,
  'POST getTorvoCarVdian': ofShop,
  'POST getCarNet': ({ body }) => page(shopCars({ ...body, marketId: null, merchantId: null }), body),
  'POST carCountByMarket': ({ body }) => {
    const market = shopMarket(body.marketId) ?? refuse('市场不存在')
    return { count: shopCars({ marketId: market.marketId }).length, logo: market.logoImg, Market: market }
  },
})

serveOpen('/market', {
  'POST carCountByMarket': signed(({ body }) => {
    const market = shopMarket(body.marketId) ?? refuse('市场不存在')
    return { market, logo: market.logoImg }
  }),
  'POST selectMarketByMarketId': signed(({ body }) =>
    markets.rows
      .filter(({ marketId }) => !body.marketId || marketId === body.marketId)
      .map(({ marketId }) => shopMarket(marketId)),
  ),
  'POST marketByCliqueId': signed(({ body }) =>
    markets.rows.filter(({ cliqueId }) => cliqueId === body.cliqueId).map(({ marketId }) => shopMarket(marketId)),
  ),
  'POST selectMarket': ({ body }) => shopMarket(body.marketId) ?? refuse('市场不存在'),
})

function shopMerchant(id: unknown) {
  const merchant = merchants.find(id) ?? refuse('车商不存在')
  return { ...shopMarket(merchant.marketId), ...merchant }
}
serveOpen('/merchant', {
  'POST selectMerchantByMerchantId': signed(({ body }) => ({
    carNumber: shopCars({ merchantId: body.merchantId }).length,
    merchant: shopMerchant(body.merchantId),
  })),
  'POST selectMerchant': ({ body }) => shopMerchant(body.relationId),
})

serveOpen('/wechatUser', {
  'POST userInfoByUser': signed(({ body }) => {
    const user = users.find(body.userId) ?? refuse('用户不存在')
    const merchant = merchants.find(user.merchantId)
    return {
      ...cardOf(user),
      username: user.username,
      cliqueName: user.cliqueName,
      cliqueAddress: '浙江省杭州市滨江区江南大道588号',
      marketId: user.marketId,
      marketName: user.marketName,
      marketAddress: shopMarket(user.marketId)?.marketAddress,
      merchantId: user.merchantId,
      merchantName: user.merchantName,
      merchantAddress: merchant?.merchantAddress,
      logoImgUrl: merchant?.logoImgUrl,
    }
  }),
})

const BANNERS: Record<string, number> = { 671: 8, fb9: 1 }
serveOpen('/website', {
  'POST getMicroShopCarouselManage': ({ body }) =>
    Array.from({ length: body.cliqueId ? 3 : body.marketId ? (BANNERS[body.marketId] ?? 0) : 4 }, (_, index) => ({
      pcImg: `/host/adverts/shop${index}.jpg`,
      // One is for wide screens only.
      mobileImg: index === 2 ? null : `/host/adverts/shop${index}.jpg`,
    })),
  'GET valueDetailsInfo/:id': ({ params }) => services.find(params.id) ?? refuse('服务不存在'),
  'POST valueInfo': ({ body }) => (body.marketId ? services.rows : []),
})

/** Numbers that have a code waiting. It is used up by a success, or by five failures. */
const codes = table<{ mobile: string; at: number; tries: number }>('mobile', () => [])
export function sendTo(mobile: string) {
  const last = codes.find(mobile)
  if (last && Date.now() - last.at < 55_000) refuse('发送过于频繁，请稍后再试')
  if (last) codes.remove(last)
  codes.add({ mobile, at: Date.now(), tries: 5 })
  return told('短信发送成功')
}
export function spend(mobile: string, code: string) {
  const sent = codes.find(mobile)
  if (!sent?.tries) return refuse('验证码已失效，请重新获取')
  if (code !== '123456') {
    sent.tries--
    refuse('验证码错误')
  }
  sent.tries = 0
}

serveOpen('/message', { 'POST sendCode': ({ body }) => sendTo(String(body.linkmanPhone)) })
serveOpen('/tradingClues', {
  // Who wants to sell or buy a car, as he told it in a shop; the market calls him.
  'POST saveTradingCluesByV': signed(({ body }) => {
    if (!markets.find(body.marketId)) refuse('请选择市场')
    spend(body.linkmanPhone, body.code)
    const { sellOrBuy, marketId, linkman, linkmanPhone, city, brand, vehicle, cartype, licensedAt, mileage } = body
    const carTitle = [brand, vehicle, cartype].filter(Boolean).join(' ')
    const car = { carTitle, vehicle: cartype, city, licensedAt, mileage: Number(mileage) || null }
    enteredClue({ sellOrBuy, marketId, linkman, linkmanPhone, ...car }, '2')
    return told('提交成功')
  }),
})
