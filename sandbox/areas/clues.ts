import { cars } from '../records/cars'
import { type Clue, cluePushes, clues, enteredClue, pushed } from '../records/clues'
import { markets } from '../records/markets'
import { merchants, merchantsOf } from '../records/merchants'
import type { User } from '../records/users'
import { type Ask, either, inScope, inspectors, marketSide, merchantSide, paged, refuse, serve, told } from '../serve'

const isPushed = ({ carsId }: Clue) => cluePushes.rows.some((push) => push.carsId === carsId)
const mayPush = either(marketSide, inspectors)
/** Merchants see what was pushed to them, and what they entered themselves. */
const sees = (user: User, clue: Clue) =>
  merchantSide(user)
    ? clue.merchantId === user.merchantId ||
      cluePushes.rows.some(({ carsId, merchantId }) => carsId === clue.carsId && merchantId === user.merchantId)
    : mayPush(user) && inScope(user, { marketId: clue.marketId })

function seen({ user }: Ask, id: unknown) {
  const clue = clues.find(id)
  return clue && sees(user, clue) ? clue : refuse('线索不存在')
}
const add = (clue: Clue, merchantId?: string, marketId?: string) => {
  const push = pushed(clue, merchants.find(merchantId), null, marketId)
  // Nobody gets a clue twice.
  if (!cluePushes.find(push.id)) cluePushes.add(push)
}

interface Node {
  id: string
  carsIds?: string
}
function push(ask: Ask) {
  const { user, body } = ask
  if (!mayPush(user)) refuse('您没有权限进行此操作')
  const market = markets.find(body.marketId)
  if (!market || !inScope(user, { marketId: market.marketId })) refuse('请选择推送人')
  const nodes: Node[] = body.marMerTrees ?? []
  if (!nodes.length) refuse('请选择推送人')
  const wanted = nodes.map(({ id, carsIds }) => {
    const merchant = merchants.find(id)
    if (id !== market!.marketId && merchant?.marketId !== market!.marketId)
      refuse('所选车商与所选市场不一致，请重新选择')
    return {
      merchant,
      clues: String(carsIds ?? '')
        .split(',')
        .map((carsId) => seen(ask, carsId)),
    }
  })
  for (const { merchant, clues } of wanted) for (const clue of clues) add(clue, merchant?.merchantId, market!.marketId)
  return told('推送成功')
}

serve('/cars', {
  'POST selectByMany': paged(clues, {
    same: ['marketId', 'sellOrBuy', 'dataSources', 'city'],
    // The filter names a series, the clue more than that.
    containing: ['carTitle'],
    span: { createTime: ['startTime', 'endTime'] },
    seen: sees,
    also: (clue, { body }) => !body.pushType || (body.pushType === '已推送') === isPushed(clue),
    order: () => (a, b) => b.createTime.localeCompare(a.createTime),
    show: (clue) => ({ ...clue, pushType: isPushed(clue) ? '已推送' : '未推送' }),
  }),
  'POST selectByCarsId': (ask) => {
    const { carsId } = seen(ask, ask.body.carsId)
    return cluePushes.rows.filter((push) => push.carsId === carsId)
  },
  'POST addOrUpdateCar': ({ user, body }) => {
    const marketId = body.marketId || user.marketId
    if (!marketId || !markets.find(marketId)) refuse('请选择市场')
    if (!either(mayPush, merchantSide)(user) || !inScope(user, { marketId })) refuse('您没有权限进行此操作')
    enteredClue({ ...body, marketId, merchantId: user.merchantId ?? null }, '3')
    return told('添加成功')
  },
})

/** Some nodes carry their name under another field. */
const node = (id: string, name: string, pid: string, index: number) =>
  index % 2 ? { id, name: '', value: name, pid } : { id, name, value: name, pid }
serve('/market', {
  'GET getMarketArr': ({ user }) =>
    markets.rows
      .filter(({ marketId }) => mayPush(user) && inScope(user, { marketId }))
      .map(({ marketId, marketName }, index) => node(marketId, marketName, '0', index)),
  'POST selectMarMerByTreeByMarketId': ({ user, body }) =>
    mayPush(user) && body.marketId && inScope(user, { marketId: body.marketId })
      ? merchantsOf(body.marketId).map(({ merchantId, merchantName, marketId }, index) =>
          node(merchantId, merchantName, marketId, index),
        )
      : refuse('请选择市场'),
})

serve('/carMarketClue', {
  'POST pushClue': push,
  // To a dealer who has such a car, else to the market.
  'POST pushClueByAuto': (ask) => {
    if (!mayPush(ask.user)) refuse('您没有权限进行此操作')
    const clue = seen(ask, ask.body.carsId)
    const car = cars.rows.find(
      ({ marketId, styleName }) => marketId === clue.marketId && styleName === ask.body.vehicle,
    )
    add(clue, car?.merchantId)
    return told('推送成功')
  },
  'GET signRead/:id': (ask) => {
    const clue = clues.rows.find(({ id }) => id === ask.params.id)
    if (!clue || !sees(ask.user, clue)) refuse('线索不存在')
    clue!.isRead = '1'
    return told('操作成功')
  },
})
