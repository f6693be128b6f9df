import type { Car } from '@/api/car'
import { type InspectionGoods, shopByMany } from '@/api/member'
import { type Inspection, selectTestInfoById } from '@/api/testing'
import type { Reply } from '@/server/request'
import { me } from '@/session/me'
import { merchantSide } from '@/session/power'
import type { MemberPart } from '@/shared/inspection/orders'
import type { ChosenProduct } from '@/shared/inspection/products'
import { filterGlobalTestingName } from '@/shared/inspection/testingNames'

export interface WantedOrder {
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  /** Who answers for the order. */
  createBy: string
  userName: string
  phone: string
  car: Car | null
  product: ChosenProduct | null
}

/** A merchant's people answer for their orders themselves, also for one that somebody else had submitted. */
const self = () => (merchantSide() ? { createBy: me.userId ?? '', userName: me.username ?? '', phone: '' } : undefined)

/** A new order starts where the user works. */
export const emptyOrder = ({ marketId, marketName, merchantId, merchantName }: Partial<typeof me>) => ({
  marketId: marketId ?? '',
  marketName: marketName ?? '',
  merchantId: merchantId ?? '',
  merchantName: merchantName ?? '',
  ...(self() ?? { createBy: '', userName: '', phone: '' }),
  car: null,
  product: null,
})

type Text = string | null | undefined
/** An earlier order; `goods` is its product as it is sold today, null when it no longer is. */
export interface Former {
  order: Inspection
  goods?: InspectionGoods | null
}
/** Only an order that waits has been paid: the money of a cancelled or refused one went back. */
export const isPaid = ({ orderResultTesting }: Inspection) => orderResultTesting === '7'
export async function readFormer(id: string): Promise<Reply<Former | null> | undefined> {
  const reply = await selectTestInfoById(id)
  if (reply?.code !== 200 || !reply.result) return reply && { ...reply, result: null }
  const order = reply.result
  const { goodsId, marketId, testingCompany } = order
  if (!goodsId || isPaid(order)) return { ...reply, result: { order } }
  const shop = await shopByMany(marketId ?? '', testingCompany)
  if (shop?.code !== 200) return shop && { ...shop, result: null }
  const goods = shop.result?.list.find((one) => String(one.goodsId) === String(goodsId)) ?? null
  return { ...reply, result: { order, goods } }
}

/** What an earlier order was about. What has to be paid anew has the price of today, or none. */
export function formerOrder({ order, goods: sold }: Former): WantedOrder {
  const { testingCompany, testAssay, goodsId, goodsName, skuNo, buyNotes, consumerPrice, consumptionAccount } = order
  const text = (...keys: string[]) => (keys.map((key) => order[key]).find(Boolean) as Text) ?? ''
  const name = filterGlobalTestingName(testingCompany, testAssay) ?? ''
  const goods = sold ?? {
    goodsId: String(goodsId),
    goodsName: goodsName ?? name,
    goodsPrice: sold === null ? null : (consumerPrice ?? null),
    buyNotes,
    paymentMethod: consumptionAccount ?? '',
    testingCompany,
    testAssay,
    skuNo,
  }
  return {
    marketId: text('marketId'),
    marketName: text('marketName'),
    merchantId: text('merchantId'),
    merchantName: text('merchantName'),
    ...(self() ?? {
      createBy: text('createUserBy'),
      userName: text('username', 'createBy'),
      phone: text('mobile'),
    }),
    car: {
      id: order.carId,
      vin: order.vin,
      state: '',
      currentPlateNumber: order.currentPlateNumber,
      marketId: order.marketId,
      relationId: order.merchantId,
      orderSn: order.orderSn,
      merchantName: text('companyName', 'merchantName'),
      brandName: text('brand', 'brandName'),
      seriesName: text('series', 'seriesName'),
      styleName: text('model', 'styleName'),
      styleId: text('styleId'),
      onlinePriceCents: order.onlinePriceCents as Car['onlinePriceCents'],
      linkPhone: text('respoPhone'),
      respoPhone: text('respoPhone'),
      merchantAddress: text('address'),
      sharePath: order.carImg?.split(',')[0],
    } as Car,
    product: {
      company: testingCompany,
      testAssay,
      name: (goodsId ? goodsName : '') || name,
      ...(!!goodsId && { goods }),
    },
  }
}

/** What the order of a member carries besides. */
export const memberPart = (
  { goodsId, goodsPrice, paymentMethod }: InspectionGoods,
  { merchantName: companyName }: Car,
  submitter: Pick<MemberPart, 'createBy' | 'userName'>,
): MemberPart => ({ goodsId, goodsPrice, paymentMethod, companyName, ...submitter })
