import dayjs from 'dayjs'

import { hexId, now, TIME } from '../make'
import { table } from '../tables'
import { cars } from './cars'
import { type BankDeal, bankDeals, collections, type OnlineDeal, onlineDeals, orderNumber } from './deals'
import { merchantsOf } from './merchants'

/** What a sold car has brought its dealer. Amounts in yuan. */
export interface CarSettlement {
  id: string
  orderNum: string
  marketId: string
  merchantId: string
  carId: string | null
  vin: string
  brandName: string
  seriesName: string
  styleName: string
  licensePlate: string
  sharePath: string
  /** In which ledger it was sold. */
  bankClearType: '0' | '1'
  transactionType: string
  settleStatus: '0' | '1'
  settleFinishTime: string | null
  /** When its price was paid in full. */
  soldAt: string
  buyPrice: number
  finalPrice: number
  posAmount: number
  shareAmount: number
  valueAddTaxAmount: number
  addTaxAmount: number
  stampTaxAmount: number
  itemArr: { itemName: string; itemAmount: number }[]
}
type Sale = Omit<
  CarSettlement,
  'shareAmount' | 'valueAddTaxAmount' | 'addTaxAmount' | 'stampTaxAmount' | 'itemArr' | 'settleStatus'
>

/** The price, less what the car has cost and what its sale costs, is the dealer's share; to the fen. */
function settled(sale: Sale): CarSettlement {
  const [buy, final, terminal] = [sale.buyPrice, sale.finalPrice, sale.posAmount].map((yuan) => Math.round(yuan * 100))
  const added = Math.round(final! * 0.005)
  const taxes = [added, sale.bankClearType === '0' ? Math.round(added * 0.06) : 0, Math.round(final! * 0.0003)]
  const items = [
    { itemName: '过户服务费', itemAmount: 300 },
    { itemName: '整备费', itemAmount: 680.5 },
  ]
  const costs = taxes.reduce((sum, tax) => sum + tax, 0) + items.reduce((sum, item) => sum + item.itemAmount * 100, 0)
  const [valueAddTaxAmount, addTaxAmount, stampTaxAmount] = taxes.map((fen) => fen / 100) as [number, number, number]
  return {
    ...sale,
    settleStatus: sale.settleFinishTime ? '1' : '0',
    shareAmount: (final! - buy! - terminal! - costs) / 100,
    valueAddTaxAmount,
    addTaxAmount,
    stampTaxAmount,
    itemArr: items,
  }
}

type Deal = BankDeal | OnlineDeal
const ledgerOf = (sale: Deal) => (sale.saleOrderStatus === undefined ? '1' : '0')
export function settlementOf(sale: Deal, settleFinishTime: string | null = null): CarSettlement {
  const ledger = ledgerOf(sale)
  const purchase = [...bankDeals.rows, ...onlineDeals.rows].find(({ id }) => id === sale.buyOrderId)
  const terminal = collections.rows.filter(
    ({ orderId, payType, status }) => orderId === sale.id && payType === '1' && status === 'succeeded',
  )
  return settled({
    id: hexId('settlement', sale.id),
    orderNum: sale.orderNum,
    marketId: sale.marketId,
    merchantId: sale.merchantId,
    carId: sale.carId,
    vin: sale.vin,
    brandName: sale.brandName,
    seriesName: sale.seriesName,
    styleName: sale.styleName,
    licensePlate: sale.licensePlate,
    sharePath: sale.sharePath,
    bankClearType: ledger,
    transactionType: ledger === '1' ? sale.transactionType : '',
    settleFinishTime,
    soldAt: sale.payFullDate ?? sale.salesTime ?? sale.createdAt,
    buyPrice: Number(purchase?.buyPrice ?? sale.buyPrice ?? 0),
    finalPrice: Number(sale.finalPrice ?? sale.transactionPrice),
    posAmount: terminal.reduce((sum, { amount }) => sum + Math.round(amount * 0.003), 0) / 100,
  })
}

/** Sales that are paid in full and wait for their settlement. */
export const openSales = (): Deal[] =>
  [...bankDeals.rows, ...onlineDeals.rows].filter(
    ({ saleOrderStatus, sellCarStatus, buySettleStatus }) =>
      (saleOrderStatus === '2' || sellCarStatus === '2') && buySettleStatus !== '1',
  )

/** Cars that were settled together. */
export interface FinishedSettlement {
  id: string
  orderNum: string
  marketId: string
  merchantId: string
  bankClearType: '0' | '1'
  settleFinishTime: string
  /** That of all its cars. */
  shareAmount: number
  cars: CarSettlement[]
  payArr: { settlementPayVoucherUrl: string; settlementInvoiceUrl: string }[]
}
const VOUCHERS = [
  {
    settlementPayVoucherUrl: '/host/papers/voucher.jpg,,/host/papers/voucher2.jpg',
    settlementInvoiceUrl: '/host/papers/invoice.jpg',
  },
  { settlementPayVoucherUrl: '/host/papers/voucher3.jpg', settlementInvoiceUrl: '' },
]
type Owner = Pick<FinishedSettlement, 'marketId' | 'merchantId' | 'bankClearType' | 'settleFinishTime'>
const together = (owner: Owner, sold: CarSettlement[]): FinishedSettlement => ({
  ...owner,
  id: hexId('finished', owner.merchantId, owner.settleFinishTime, ...sold.map(({ id }) => id)),
  orderNum: sold[0]?.orderNum ?? orderNumber(),
  shareAmount: sold.reduce((sum, { shareAmount }) => sum + Math.round(shareAmount * 100), 0) / 100,
  cars: sold,
  payArr: VOUCHERS,
})

/** Months ago, cars, and what the first was sold for above its price. A month is left out; one brought a loss. */
const FORMER: [months: number, cars: number, above: number][] = [
  [0, 2, 9000],
  [1, 3, 7500],
  [1, 1, -4200],
  [2, 0, 0],
  [4, 1, 12_000],
  [5, 2, 6800],
]
/** Settlements of cars that the market's other records no longer know. */
function former(marketId: string, bankClearType: '0' | '1'): FinishedSettlement[] {
  const { merchantId } = merchantsOf(marketId)[0]!
  const models = cars.rows.filter((car) => car.merchantId === merchantId)
  return FORMER.map(([months, count, above], index) => {
    const day = dayjs()
      .subtract(months, 'month')
      .startOf('month')
      .add(months ? 8 + index : 0, 'day')
    const settleFinishTime = day
      .hour(9)
      .minute(10 + index)
      .format(TIME)
    const sold = Array.from({ length: count }, (_, place) => {
      const car = models[(index * 3 + place) % models.length]!
      const digits = `${hexId(car.id, index, bankClearType).replace(/\D/g, '')}000000`.slice(0, 6)
      const buyPrice = 60_000 + ((index * 3 + place) % 7) * 8500
      const soldAt = day.subtract(3, 'day').format(TIME)
      return settled({
        id: hexId('former settlement', car.id, index, bankClearType),
        orderNum: `DD${soldAt.slice(2, 10).replace(/\D/g, '')}${digits}`,
        marketId,
        merchantId,
        carId: null,
        bankClearType,
        settleFinishTime,
        soldAt,
        vin: `${car.vin.slice(0, 11)}${digits}`,
        brandName: car.brandName,
        seriesName: car.seriesName,
        styleName: car.styleName,
        licensePlate: `浙A${digits.slice(1)}`,
        sharePath: car.sharePath,
        transactionType: String((index + place) % 4),
        buyPrice,
        finalPrice: buyPrice + above,
        posAmount: place ? 0 : 36.5,
      })
    })
    return together({ marketId, merchantId, bankClearType, settleFinishTime }, sold)
  })
}

export const finished = table<FinishedSettlement>('id', () => [
  ...bankDeals.rows
    .filter(({ orderType, buySettleStatus }) => orderType === '1' && buySettleStatus === '1')
    .map((sale) => finishedSale(sale, sale.payFullDate ?? now())),
  ...['671', 'fb9', 'd25'].flatMap((marketId) => former(marketId, '0')),
  ...['671', 'dlh', 'd25'].flatMap((marketId) => former(marketId, '1')),
])
export const finishedSale = (sale: Deal, settleFinishTime = now()) => {
  const { marketId, merchantId } = sale
  const car = settlementOf(sale, settleFinishTime)
  return together({ marketId, merchantId, bankClearType: ledgerOf(sale), settleFinishTime }, [car])
}
