import { daysAgo, hexId, newId, now } from '../make'
import { table } from '../tables'
import { markets } from './markets'
import { merchants, merchantsOf } from './merchants'
import { ratingMarks } from './ratingMarks'

export const giftTypes = (marketId: unknown) =>
  marketId === '671' ? ['汽车用品', '生活礼品'].map((shopType, index) => ({ id: `t${index + 1}`, shopType })) : []

export interface Gift {
  id: string
  marketId: string
  marketName: string
  shopName: string
  shopContent: string
  shopCode: string
  shopType: string
  shopSmallImgUrl: string
  shopImgUrl: string
  shopPrice: number
  shopInfo: string
  shopNotes: string
  /** "0" on shelf. */
  shopShelfStatus: string
  /** "0": the stock is limited. */
  isShopGoods: string
  surplusNumber: number
  /** "1": so is each purchase. */
  isShopBuy: string
  shopBuyNumber: number
}
const LIMITS: [name: string, price: number, limits: Partial<Gift>][] = [
  ['车载充气泵', 30, { isShopBuy: '1', shopBuyNumber: 3, isShopGoods: '0', surplusNumber: 2 }],
  ['机油两升装', 60, { isShopBuy: '1', shopBuyNumber: 2, isShopGoods: '0', surplusNumber: 5 }],
  ['洗车毛巾', 30, {}],
  ['行车记录仪', 800, { isShopGoods: '0', surplusNumber: 0 }],
  ['旧款脚垫', 40, { shopShelfStatus: '1' }],
  ['停售雨刮', 40, { shopShelfStatus: '1', isShopGoods: '0', surplusNumber: 0 }],
  ...['保温杯', '雨伞', '电影票', '加油卡', '工具箱', '野餐垫', '手机支架'].map(
    (name, index): [string, number, object] => [name, 50 + index * 700, {}],
  ),
]
export const gifts = table<Gift>('id', () =>
  LIMITS.map(([shopName, shopPrice, limits], index) => ({
    id: hexId('gift', index),
    marketId: '671',
    marketName: markets.find('671')!.marketName,
    shopName,
    shopPrice,
    shopContent: `${shopName} 正品`,
    shopCode: `LP${1000 + index}`,
    shopType: `t${(index % 2) + 1}`,
    shopSmallImgUrl: `/host/merchants/${encodeURIComponent(shopName)}.svg`,
    shopImgUrl: `/host/merchants/${encodeURIComponent(shopName)}.svg,/host/adverts/shop${index}.jpg`,
    shopInfo: `<p><b>${shopName}</b>，由市场统一采购。</p><script>alert(1)</script>`,
    shopNotes: '<ul><li>兑换后请到市场服务台领取</li><li>非质量问题不退换</li></ul>',
    shopShelfStatus: '0',
    isShopGoods: '1',
    surplusNumber: 0,
    isShopBuy: '0',
    shopBuyNumber: 0,
    ...limits,
  })),
)

export interface GiftOrder {
  id: string
  giftId: string
  orderNo: string
  /** "0" waiting, "1" handed out, "2" returned, "3" cancelled. */
  orderStatus: string
  marketId: string
  merchantId: string
  merchantName: string
  shopName: string
  shopContent: string
  shopType: string
  shopImgUrl: string | string[]
  shopPrice: number
  buyAmount: number
  usePoints: number
  goBackCause: string | null
  paymentMethod: string
  subTime: string | null
  exchangeTime: string | null
}
export const giftOrders = table<GiftOrder>('id', () =>
  Array.from({ length: 12 }, (_, index) => {
    const gift = gifts.rows[index]!
    const { merchantId, merchantName } = merchantsOf('671')[index % 3]!
    const orderStatus = String(index % 4)
    const { id: giftId, shopName, shopContent, shopType, shopPrice } = gift
    return {
      id: hexId('gift order', index),
      giftId,
      orderNo: `JF2026${String(10_000 + index * 37)}`,
      orderStatus,
      marketId: '671',
      merchantId,
      merchantName,
      shopName,
      shopContent,
      shopType,
      shopPrice,
      shopImgUrl: index % 2 ? gift.shopSmallImgUrl : gift.shopImgUrl.split(','),
      buyAmount: (index % 2) + 1,
      usePoints: shopPrice * ((index % 2) + 1),
      goBackCause: orderStatus === '2' ? '礼品缺货' : null,
      paymentMethod: '0',
      subTime: index === 11 ? null : daysAgo(index, 11),
      exchangeTime: orderStatus === '1' ? daysAgo(index, 16) : null,
    }
  }),
)

/** Points that came to a merchant or left him: ratings have a cycle, all else is about gifts. */
export interface PointsMove {
  id: string
  merchantId: string
  dateCreated: string
  assessmentName: string
  /** "-" takes them. */
  availableType: string
  availablePoints: number
  /** "1" by month, "2" by quarter, "3" by year. */
  assessmentCycle?: string
  dateQuarter?: number
}
const sumOf = (moves: PointsMove[]) =>
  moves.reduce((sum, { availableType, availablePoints: points }) => sum + (availableType ? -points : points), 0)
const moveOf = (merchantId: string, dateCreated: string, assessmentName: string, points: number): PointsMove => ({
  id: newId(),
  merchantId,
  dateCreated,
  assessmentName,
  availableType: points < 0 ? '-' : '',
  availablePoints: Math.abs(points),
})

/** A merchant holds what these add up to; the first of all has a hundred. */
export const pointsMoves = table<PointsMove>('id', () =>
  merchants.rows.flatMap(({ merchantId }, index) => {
    const held = index ? 200 + (parseInt(hexId(merchantId).slice(0, 4), 16) % 4000) : 100
    const recent = [
      { ...moveOf(merchantId, daysAgo(3, 10, 5), '月度综合考核', 20), assessmentCycle: '1' },
      { ...moveOf(merchantId, daysAgo(40, 10, 5), '服务考核', 60), assessmentCycle: '2', dateQuarter: 3 },
      { ...moveOf(merchantId, daysAgo(70, 10, 5), '年度评级', 100), assessmentCycle: '3' },
      ...giftOrders.rows
        .filter((order) => order.merchantId === merchantId && '01'.includes(order.orderStatus))
        .map(({ subTime, shopName, usePoints }) =>
          moveOf(merchantId, subTime ?? daysAgo(12), `兑换${shopName}`, -usePoints),
        ),
    ]
    return [...recent, moveOf(merchantId, daysAgo(100), '往年积分结转', held - sumOf(recent))]
  }),
)
/** Marks given with the app count at once. */
export const pointsHistory = (id: string) => [
  ...pointsMoves.rows.filter(({ merchantId }) => merchantId === id),
  ...ratingMarks.rows
    .filter(({ merchantId, userId }) => merchantId === id && userId)
    .map(({ gradeTime, subclassName, plusMinusPoints }) => moveOf(id, gradeTime, subclassName, plusMinusPoints)),
]
export const pointsOf = (id: string) => sumOf(pointsHistory(id))
export const movePoints = (merchantId: string, name: string, points: number) =>
  void pointsMoves.add(moveOf(merchantId, now(), name, points))

export interface SalesOrder {
  id: string
  orderNo: string
  marketId: string
  marketName: string
  merchantId: string
  customerName: string
  seriesName: string
  styleName: string
  licensePlate: string
  vin: string
  salesTypeId: string | null
  salesTypeName: string | null
  introducerName: string
  telephone: string
  amountMoney: number
  shareProportion: number
  shareAmount: number | null
  createDate: string
}
const SALES_TYPES = ['钣金喷漆', '常规保养', '精洗美容']
export const salesTypes = (marketId: unknown) =>
  marketId === '671' ? SALES_TYPES.map((salesTypeName, index) => ({ id: `s${index + 1}`, salesTypeName })) : []
/** Work on customers' cars, of which who sent them gets a share. */
export const salesOrders = table<SalesOrder>('id', () =>
  Array.from({ length: 23 }, (_, index) => {
    const { merchantId, merchantName, marketName } = merchantsOf('671')[index % 3]!
    const amountMoney = 300 + index * 86
    const type = index === 2 ? null : index % 3
    return {
      id: hexId('sales order', index),
      orderNo: `SH2026${String(20_000 + index * 13)}`,
      marketId: '671',
      marketName,
      merchantId,
      customerName: ['陈晓东', '林美华', '黄志强'][index % 3]!,
      seriesName: '凯美瑞',
      styleName: '2021款 豪华版',
      licensePlate: `浙A${10_234 + index * 311}`,
      vin: `LSVAM4187C2${String(300_100 + index * 37)}`,
      salesTypeId: type === null ? null : `s${type + 1}`,
      salesTypeName: type === null ? null : SALES_TYPES[type]!,
      introducerName: merchantName,
      telephone: '13905711000',
      amountMoney,
      shareProportion: index === 1 ? 0 : 10,
      shareAmount: index === 1 ? null : amountMoney / 10,
      createDate: daysAgo(index, 13, 25),
    }
  }),
)
