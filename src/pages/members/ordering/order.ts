import type { Car } from '@/api/car'
import type { InspectionGoods } from '@/api/member'
import type { Inspection } from '@/api/testing'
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

/** A new order starts where the user works; a merchant's people answer for it themselves. */
export const emptyOrder = ({ marketId, marketName, merchantId, merchantName }: Partial<typeof me>) => ({
  marketId: marketId ?? '',
  marketName: marketName ?? '',
  merchantId: merchantId ?? '',
  merchantName: merchantName ?? '',
  createBy: merchantSide() ? (me.userId ?? '') : '',
  userName: merchantSide() ? (me.username ?? '') : '',
  phone: '',
  car: null,
  product: null,
})

type Text = string | null | undefined
/** What an earlier order was about. */
export function formerOrder(order: Inspection): WantedOrder {
  const { testingCompany, testAssay, goodsId, goodsName, skuNo, buyNotes, consumerPrice, consumptionAccount } = order
  const text = (...keys: string[]) => (keys.map((key) => order[key]).find(Boolean) as Text) ?? ''
  const name = filterGlobalTestingName(testingCompany, testAssay) ?? ''
  const goods = {
    goodsId: String(goodsId),
    goodsName: goodsName ?? name,
    goodsPrice: consumerPrice ?? '',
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
    createBy: text('createUserBy'),
    userName: text('username', 'createBy'),
    phone: text('mobile'),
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
