import {
  begin,
  cancel,
  isOpen,
  newReport,
  present,
  refund,
  refundable,
  type ReportArea,
  reportOrders,
  type SoldReport,
} from './records/reportOrders'
import { administrators, both, either, holds, inScope, marketSide, merchantSide, type Who } from './rights'
import { type Ask, page, refuse, told } from './serve'

/** Markets see what is bought in them, a merchant's people each other's orders, everybody his own. */
const seen: Who = (user, order: SoldReport) =>
  order.userId === user.userId || both(inScope, either(marketSide, merchantSide))(user, order)

export function reportOf(ask: Ask, area: ReportArea) {
  const order = reportOrders.find(ask.params.orderId ?? ask.body.orderId)
  return order?.area === area && seen(ask.user, order) ? present(order) : refuse('订单不存在')
}

/** His own order, or one that his rights reach. */
function mine(ask: Ask, area: ReportArea, right: string) {
  const order = reportOf(ask, area)
  const may = area === 'goodsInitialize' && order.userId === ask.user.userId
  return may || holds(`orderInsurance:${right}`)(ask.user) ? order : refuse('您没有权限进行此操作')
}

type Sold = Omit<Partial<SoldReport>, 'goodsPrice'> & { goodsPrice?: number | null }
/** Enters an order at the server's own price, and begins its payment. */
export function sell(ask: Ask, area: ReportArea, right: string, goods: Sold | null | undefined) {
  const { body, user } = ask
  if (!holds(right)(user)) refuse('您没有权限进行此操作')
  if (String(body.vin ?? '').length !== 17) refuse('车架号格式不正确')
  if (!goods || typeof goods.goodsPrice !== 'number') return refuse('商品暂无价格，无法下单')
  const { goodsPrice } = goods
  const amountPayable = Math.round(goodsPrice * 100)
  if (body.amountPayable !== amountPayable) refuse('价格已变化，请重新下单')
  const order = reportOrders.add(newReport(area, user, { ...body, ...goods, goodsPrice, amountPayable }))
  return begin(order)
}

/** What all areas that sell reports answer alike. */
export const orderRoutes = (area: ReportArea, payAgain = 'goPayment') => ({
  [`POST ${payAgain}`]: (ask: Ask) => {
    const order = mine(ask, area, 'payorder')
    return isOpen(order) ? begin(order) : refuse('订单状态已变化，无法支付')
  },
  'GET cancelById/:orderId/:operation': (ask: Ask) => {
    const removes = ask.params.operation === '2'
    const order = mine(ask, area, removes ? 'delete' : 'cancel')
    if (!removes) {
      if (!isOpen(order)) refuse('订单状态已变化，无法取消')
      cancel(order)
      return told('取消成功')
    }
    if ((isOpen(order) || order.orderStatus === '1') && !administrators(ask.user)) refuse('当前状态不能删除')
    reportOrders.remove(order)
    return told('删除成功')
  },
  'POST refundById': (ask: Ask) => {
    const order = reportOf(ask, area)
    if (!refundable(order)) refuse('该订单不能退款')
    const named = area === 'goodsInitialize' ? order.serialNumber : order.serialNumberOther
    if (!named || ask.body.serialNumber !== named) refuse('交易流水号不正确')
    refund(order)
    return told('退款申请成功')
  },
})

/** The orders that the user sees and the query asks for, newest first. */
export function reportsBy(ask: Ask, area: ReportArea, vin: (order: SoldReport) => boolean) {
  const { body, user } = ask
  const same = (asked: unknown, held: unknown) => !asked || asked === held
  const goods = body.goodsIds ? String(body.goodsIds).split(',') : null
  const rows = reportOrders.rows
    .filter((order) => order.area === area && seen(user, order) && vin(order))
    .filter(
      (order) =>
        same(body.marketId, order.marketId) &&
        same(body.merchantId, order.merchantId) &&
        same(body.orderIdBy, order.userId) &&
        same(body.orderSource, order.orderSource) &&
        same(body.orderStatus, present(order).orderStatus) &&
        (!goods || goods.includes(order.goodsId)),
    )
    .sort((a, b) => b.createTime.localeCompare(a.createTime))
    // The calls know an order by its `orderId` alone.
    .map(({ id: _, ...order }) => order)
  return page(rows, body)
}
/** A VIN is looked for by its last six characters. */
export const endsWith =
  ({ body }: Ask) =>
  ({ vin }: SoldReport) =>
    !body.vin || vin.slice(-6) === String(body.vin).toUpperCase()
