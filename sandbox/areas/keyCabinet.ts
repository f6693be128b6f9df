import { now } from '../make'
import { cabinets, heldDoors, isOpen, keyOf, keyOrder, keyOrders, waitingFor } from '../records/keys'
import { serviceOf } from '../records/markets'
import { inspectionOrders } from '../records/orders'
import { users } from '../records/users'
import {
  type Ask,
  either,
  found,
  holds,
  inScope,
  inspectors,
  marketSide,
  merchantSide,
  page,
  paged,
  refuse,
  serve,
  told,
} from '../serve'

const keepers = either(marketSide, inspectors, merchantSide)
function keyFor(ask: Ask) {
  if (!keepers(ask.user)) refuse('您没有权限进行此操作')
  const order = found(inspectionOrders, ask, 'id')
  return { order, key: keyOf(order), shown: keyOrder(order) }
}
function logged({ user }: Ask, { log }: ReturnType<typeof keyOf>, operateName: string, more = {}) {
  const isMerchant = merchantSide(user)
  const by = { createBy: user.realName || user.username, mobile: isMerchant ? null : user.mobile }
  log.unshift({ operateName, createTime: now(), operateType: isMerchant ? '0' : '1', ...by, ...more })
}

serve('/keyCabine', {
  'POST selectByMany': (ask) => {
    const answer = paged(keyOrders, {
      same: [
        'marketId',
        'keyCabinetOrderStatus',
        'orderResultTesting',
        'testAssay',
        'keyCabinetSn',
        'keyCabinetAddressId',
      ],
      ending: ['vin'],
      span: { createDate: ['startTime', 'endTime'] },
      seen: (user, order) => keepers(user) && inScope(user, order),
      also: (order, { body }) => {
        const isFinished = order.keyCabinetOrderStatus === '4' && !/[0179AB]/.test(order.orderResultTesting)
        const merchantId = inspectionOrders.find(order.id)?.merchantId
        return isFinished === (body.keyCabinetType === 2) && (!body.relationId || merchantId === body.relationId)
      },
      order: () => (a, b) => b.createDate.localeCompare(a.createDate),
    })(ask) as { total: number }
    return answer.total ? answer : null
  },
  'GET selectById/:id': (ask) => keyFor(ask).shown,
  'POST getKeyCabinetAddr': ({ user, body }) =>
    cabinets.rows.filter(
      (one) => inScope(user, { marketId: one.marketId }) && (!body.marketId || one.marketId === body.marketId),
    ),
  'POST getKeyCabinetById': (ask) => {
    const { key, order } = keyFor(ask)
    const next = { 0: '1', 4: '1', 2: '3' }[key.keyCabinetOrderStatus] ?? refuse('当前状态不能存入钥匙')
    if (merchantSide(ask.user) && next !== '1') refuse('当前状态不能存入钥匙')
    const cabinet = cabinets.find(ask.body.keyCabinetAddressId)
    if (cabinet?.marketId !== order.marketId) refuse('请选择钥匙柜地址')
    const held = heldDoors(cabinet!.id)
    const doors = Array.from({ length: cabinet!.doors }, (_, index) => String(index + 1))
    const keyCabinetSn = doors.find((door) => !held.includes(door)) ?? refuse('钥匙柜已满，请选择其他钥匙柜')
    const { stopPositionNumber, retailPrice, contactNumber, registTime } = ask.body
    const car = retailPrice ? { retailPrice, contactNumber, registTime } : {}
    Object.assign(key, { stopPositionNumber, keyCabinetSn, keyCabinetAddressId: cabinet!.id, ...car })
    Object.assign(key, { keyCabinetOrderStatus: next, openedAt: Date.now() })
    logged(ask, key, next === '1' ? '车商存入钥匙' : '检测师存入钥匙', { stopPositionNumber, keyCabinetSn, ...car })
    return told('柜门已打开')
  },
  'POST getOutKeyCabinetById': (ask) => {
    const { key } = keyFor(ask)
    const state = key.keyCabinetOrderStatus
    if (!/[13]/.test(state)) refuse('当前状态不能取出钥匙')
    const isMerchant = merchantSide(ask.user)
    if (state === '1') key.keyCabinetOrderStatus = isMerchant ? '0' : '2'
    else key.keyCabinetOrderStatus = inspectors(ask.user) ? '2' : '4'
    key.openedAt = Date.now()
    logged(ask, key, isMerchant ? '车商取出钥匙' : '检测师取出钥匙', { keyCabinetSn: key.keyCabinetSn })
    return told('柜门已打开')
  },
  'POST getKeyCabinetStatusById': (ask) => JSON.stringify({ isOpen: isOpen(keyFor(ask).key) ? 1 : 0 }),
  'POST getTestUserByMany': ({ user, body }) => {
    const rows = users.rows
      .filter(
        (one) =>
          inspectors(one) &&
          inScope(user, { marketId: one.marketId }) &&
          (!body.marketId || one.marketId === body.marketId) &&
          one.mobile.includes(body.mobile ?? '') &&
          one.realName.includes(body.realName ?? ''),
      )
      .map(({ userId, realName, mobile, testingCompany }) => ({
        userId,
        realName,
        mobile,
        testingCompany,
        testNum: waitingFor(userId),
      }))
    return page(rows, body)
  },
  'POST getDispatchOrderUserIdById': (ask) => {
    const { order, key, shown } = keyFor(ask)
    const { user, body } = ask
    if (serviceOf(order.marketId).isDispatchOrder !== '1' && !marketSide(user)) refuse('该市场未开启派单')
    if (body.orderResultTesting === 'B') {
      if (!holds('keyAdmin:back')(user) || user.groupId !== '2') refuse('您没有权限进行此操作')
      if (shown.orderResultTesting !== 'A') refuse('当前状态不能退回')
      Object.assign(key, { dispatch: 'B', inspector: null, inspectorId: null })
      logged(ask, key, '退回订单')
      return told('退回成功')
    }
    if (!['admine', 'group', 'market'].includes(user.role) && user.groupId !== '1') refuse('您没有权限进行此操作')
    if (!/[19AB]/.test(shown.orderResultTesting)) refuse('当前状态不能分配')
    const inspector = users.find(body.dispatchOrderUserId)
    if (inspector?.marketId !== order.marketId) refuse('检测师不属于该市场')
    if (inspector!.testingCompany !== order.testingCompany) refuse('检测师不属于该检测公司')
    Object.assign(key, { dispatch: 'A', inspector: inspector!.realName, inspectorId: inspector!.userId })
    logged(ask, key, '分配订单')
    return told('分配成功')
  },
  'POST getUrgentById': (ask) => {
    if (!holds('keyAdmin:urgent')(ask.user)) refuse('您没有权限进行此操作')
    keyFor(ask).key.urgentYes = ask.body.urgentYes
    return told('操作成功')
  },
})
