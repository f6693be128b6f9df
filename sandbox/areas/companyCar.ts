import { daysAgo, hexId } from '../make'
import { type Car, cars } from '../records/cars'
import { merchants } from '../records/merchants'
import { paged, serve } from '../serve'
import { table } from '../tables'

/** Orders of the dealer platform; `bank` tells the ledger. */
interface DealerOrder {
  id: string
  carId: string
  joinId: string
  marketId: string
  merchantId: string
  orderType: '0' | '1'
  bank: boolean
  [field: string]: unknown
}
function ordersOf(car: Car, index: number): DealerOrder[] {
  const bank = index % 2 === 0
  const shared = {
    carId: car.id,
    joinId: 'join-1',
    marketId: car.marketId,
    merchantId: car.merchantId,
    vin: car.vin,
    seriesName: car.seriesName,
    styleName: car.styleName,
    companyName: '钱江二手车经销有限公司',
    orderTime: car.createdAt,
    bodyType: '0',
    bank,
  }
  const price = Math.round(car.onlinePriceCents * 9300)
  const purchase: DealerOrder = {
    ...shared,
    id: hexId('purchase', car.id),
    orderType: '0',
    buyPrice: price,
    alreadyPaid: price,
    ownerName: '陈立群',
    sellerType: '0',
    sellerName: '陈立群',
    buyDate: car.createdAt,
    ...(bank ? { buyOrderStatus: '2' } : { carStatus: '2' }),
  }
  if (index % 3) return [purchase]
  const sale: DealerOrder = {
    ...shared,
    id: hexId('sale', car.id),
    orderType: '1',
    fixedPrice: 5000,
    finalPrice: price + 6000,
    receivedPayment: 5000,
    customerName: '方雅琴',
    saleName: '李娜',
    payFullDate: daysAgo(1),
    depositAmount: 5000,
    transactionPrice: price + 6000,
    buyType: '0',
    buyName: '方雅琴',
    ...(bank ? { saleOrderStatus: '1' } : { sellCarStatus: '1' }),
  }
  return [purchase, sale]
}
export const dealerOrders = table<DealerOrder>('id', () =>
  cars.rows
    .filter(({ merchantId, state }) => merchantId === merchants.rows[0]?.merchantId && state === '1')
    .slice(0, 12)
    .flatMap(ordersOf),
)
const orders = (bank: boolean) =>
  paged(dealerOrders, {
    same: ['carId', 'marketId', 'merchantId', 'orderType'],
    also: (order) => order.bank === bank,
  })
serve('/companyCar', { 'POST getCompanyCarByMany': orders(true), 'POST getCompanyCarPendByMany': orders(false) })
