import { happening } from '../happenings'
import { newId } from '../make'
import { closePayment } from '../payments'
import { markets, serviceOf } from '../records/markets'
import { agencies, merchants } from '../records/merchants'
import { begin, goodsOf, newOrder, pay, type PreTransfer, preTransfers } from '../records/preTransfers'
import {
  agencySide,
  type Ask,
  both,
  found,
  holds,
  inScope,
  inspectors,
  marketSide,
  merchantSide,
  page,
  paged,
  refuse,
  remove,
  serve,
  told,
  type Who,
} from '../serve'

/** Companies see their own orders. */
const seen: Who = (user, order: PreTransfer) =>
  !inspectors(user) &&
  inScope(user, order) &&
  (!agencySide(user) || order.agencyId === user.agencyId) &&
  (!merchantSide(user) || order.merchantId === user.merchantId)
function orderOf(ask: Ask, by?: string): PreTransfer {
  const order = found(preTransfers, ask, by)
  return seen(ask.user, order) ? order : refuse('订单不存在')
}

/** What an order says of itself, with its owner as the server knows him. */
function entered({ user, body }: Ask) {
  const { marketId, marketName } = markets.find(body.marketId) ?? refuse('请选择所属市场')
  const { isPreTransfer, isPreTransferAuth } = serviceOf(marketId)
  if (isPreTransfer !== '1') refuse('市场未开启预过户功能')
  const merchant = body.isAgency === '2' ? merchants.find(body.subCompanyId) : undefined
  const agency = body.isAgency === '2' ? undefined : agencies.find(body.subCompanyId)
  const company = merchant ?? agency ?? refuse('请选择所属车商或代办')
  const owner = {
    marketId,
    marketName,
    agencyId: agency?.agencyId ?? null,
    merchantId: merchant?.merchantId ?? null,
    merchantName: merchant?.merchantName ?? null,
  }
  if (company.marketId !== marketId || !both(holds('isPreTransfer'), seen)(user, owner)) refuse('您没有权限进行此操作')
  if (!body.oldMasterName || !body.oldMasterIdNum || !body.vin) refuse('请填写卖方与车辆信息')
  if (isPreTransferAuth === '0' && body.isSellEnterprise !== '1') refuse('企业卖方不支持人脸认证')
  const { invoiceId: _, ...fields } = body
  return { ...fields, ...owner, isPreTransferAuth, orderStatus: isPreTransferAuth === '0' ? '1' : '0' }
}

serve('/invoice', {
  'POST selectPrepareByMany': paged(preTransfers, {
    seen,
    same: ['marketId', 'merchantId', 'orderStatus', 'invoiceStatus', 'isPaymentOrderNo'],
    ending: ['vin'],
    containing: ['currentPlateNumber'],
    span: { createDate: ['startDate', 'endDate'] },
    order: () => (a, b) => b.createDate.localeCompare(a.createDate),
    show: ({ createDate, ...order }) => ({ ...order, createdAt: createDate }),
  }),
})

/** Changed in its place is what nobody has passed, and for which no payment is on its way. */
function isOpen({ isPreTransferAuth, orderStatus, transactionStatus }: PreTransfer, mode: unknown) {
  if (isPreTransferAuth !== mode) return false
  if (mode !== '0') return ['0', '5'].includes(orderStatus)
  return transactionStatus === '1' ? ['1', '3'].includes(orderStatus) : !transactionStatus
}
const may = (action: string) => both(seen, holds(`isPreTransfer:${action}`))
/** Nobody pays twice. */
function payable(ask: Ask) {
  const order = orderOf(ask, 'orderId')
  if (order.transactionStatus === '1') refuse('订单已支付，请勿重复付款')
  return order.orderStatus === '1' ? order : refuse('订单状态已变化')
}

serve('/invoicePreEntry', {
  'POST upPrepareInfo': (ask) => {
    const order = { ...entered(ask), ...newOrder(), id: newId(), subUserId: ask.user.userId }
    return told('提交成功', preTransfers.add(order).id)
  },
  'POST upPrepareInfoById': (ask) => {
    const order = orderOf(ask, 'invoiceId')
    const changed = entered(ask)
    if (!isOpen(order, changed.isPreTransferAuth)) refuse('订单状态已变化，请重新录入')
    Object.assign(order, changed, { rejectionReason: null })
    return told('修改成功', order.id)
  },
  'GET prepareInfoById/:id': (ask) => orderOf(ask),
  // Deletes it.
  'GET upPrepareById/:id': remove(preTransfers, { who: may('delete'), message: '删除成功' }),
  'POST upPassPrepare': (ask) => {
    const order = orderOf(ask, 'invoiceId')
    const { orderStatus, rejectionReason = null } = ask.body
    const right = { 2: 'auditResolve', 5: 'auditReject' }[String(orderStatus)] ?? refuse('当前状态不能进行此操作')
    if (!marketSide(ask.user) || !may(right)(ask.user, order)) refuse('您没有权限进行此操作')
    if (order.isPreTransferAuth === '0' || order.orderStatus !== '0') refuse('订单状态已变化')
    if (orderStatus === '5' && !rejectionReason?.trim()) refuse('请输入驳回原因')
    Object.assign(order, { orderStatus, rejectionReason })
    return told(orderStatus === '5' ? '已驳回' : '审核通过')
  },
  'POST selectPrepareConfigByMany': ({ body }) => page(goodsOf(body.marketId), body),
  'POST upPrepareOrder': (ask) => {
    const order = payable(ask)
    const { amountPayable } = goodsOf(order.marketId)[0] ?? refuse('该市场未设置商品')
    if (ask.body.amountPayable !== Math.round(amountPayable * 100)) refuse('价格已变化，请重新进入')
    closePayment(order.payInfo)
    Object.assign(order, { payType: 'A01', transactionStatus: '0' })
    const payinfo = begin(order)
    return { payinfo, reqsn: order.id, retcode: 'SUCCESS', retmsg: '' }
  },
  'POST payCredential': (ask) => {
    Object.assign(payable(ask), { payType: 'W06', transactionStatus: '0' })
    return newId()
  },
})

const text = ({ currentPlateNumber, oldMasterName }: PreTransfer) => `${currentPlateNumber} ${oldMasterName}`
happening('preTransferPaid', {
  title: '微信小程序：支付预过户服务费',
  among: () =>
    preTransfers.rows.filter(
      ({ orderStatus, payType, transactionStatus }) =>
        orderStatus === '1' && payType === 'W06' && transactionStatus !== '1',
    ),
  text,
  act: pay,
})
happening('preTransferInvoiced', {
  title: '过户窗口：扫预过户码开票',
  among: () => preTransfers.rows.filter((order) => order.orderStatus === '2' && order.invoiceStatus === '0'),
  text,
  act: (order) => void (order.invoiceStatus = '1'),
})
