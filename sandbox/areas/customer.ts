import { newId, now } from '../make'
import { type Buyer, keeps, olderBuyers, type OlderRecord, olderSellers, type Seller } from '../records/olderCustomers'
import { type Ask, found, type Handler, inScope, merchantSide, page, refuse, serve, told } from '../serve'
import type { Table } from '../tables'

const latest = ({ followUps, createDate }: Buyer | Seller) => followUps[0]?.createDate ?? createDate
const ORDERS: Record<string, (a: Buyer | Seller, b: Buyer | Seller) => number> = {
  0: (a, b) => b.createDate.localeCompare(a.createDate),
  1: (a, b) => latest(b).localeCompare(latest(a)),
  2: (a, b) => latest(a).localeCompare(latest(b)),
  3: (a, b) => (a.cuStatus || 'Z').localeCompare(b.cuStatus || 'Z'),
  4: (a, b) => b.cuStatus.localeCompare(a.cuStatus),
}
const listed =
  (records: Table<Buyer> | Table<Seller>): Handler =>
  ({ user, body }) => {
    const rows = (records.rows as (Buyer | Seller)[])
      .filter(
        (row) =>
          keeps(user, row) &&
          (!body.cuSource || row.cuSource === body.cuSource) &&
          (!body.state || row.state === body.state),
      )
      .sort(ORDERS[body.orderStr || '0'])
    const answer = page(rows, body)
    return { ...answer, list: answer.list.map((row) => ({ ...row, followUps: undefined })) }
  }

/** A merchant's customers stay in his house, whatever the phone says. */
const home = ({ user }: Ask) =>
  merchantSide(user) && {
    marketId: user.marketId!,
    marketName: user.marketName!,
    merchantId: user.merchantId!,
    merchantName: user.merchantName!,
  }
function theOne<R extends Buyer | Seller>(records: Table<R>, ask: Ask) {
  const row = found(records, ask)
  return keeps(ask.user, row) ? row : refuse('客户不存在')
}
const checked = (record: Record<string, unknown>) =>
  record?.cuName && record.cuPhone ? record : refuse('请完善客户信息')

function add<R extends Buyer | Seller>(records: Table<R>, name: string, cars: string): Handler {
  return (ask) => {
    const record = {
      ...checked(ask.body[name]),
      ...home(ask),
      id: newId(),
      createDate: now(),
      createById: ask.user.userId,
      followUps: [],
    }
    if (!inScope(ask.user, record)) refuse('您没有权限进行此操作')
    records.add({ ...record, isHasFollowUp: false, customerCar: ask.body[cars] } as unknown as R)
    return told('新增客户成功')
  }
}
function change<R extends Buyer | Seller>(records: Table<R>, name: string, cars: string): Handler {
  return (ask) => {
    const row = theOne(records, { ...ask, body: ask.body[name] })
    Object.assign(row, checked(ask.body[name]), home(ask), { customerCar: ask.body[cars] })
    return told('修改成功')
  }
}
function info<R extends Buyer | Seller>(records: Table<R>, name: string, cars: string): Handler {
  return (ask) => {
    const { customerCar, followUps: _, ...record } = theOne(records, ask)
    return { [name]: record, [cars]: customerCar }
  }
}

const tracked = ({ user, body }: Ask): OlderRecord & { state?: string; isHasFollowUp?: boolean | null } => {
  const records: Table<Buyer | Seller> = String(body.cuType) === '1' ? (olderBuyers as never) : (olderSellers as never)
  const row = records.find(body.customerId)
  return row && keeps(user, row) ? row : refuse('客户不存在')
}

serve('/customer', {
  'POST customerBuyList': listed(olderBuyers),
  'POST customerSellList': listed(olderSellers),
  'POST customerBuyAdd': add(olderBuyers, 'customerBuy', 'customerCars'),
  'POST customerSellAdd': add(olderSellers, 'customerSell', 'customerCar'),
  'POST customerBuyModify': change(olderBuyers, 'customerBuy', 'customerCars'),
  'POST customerSellModify': change(olderSellers, 'customerSell', 'customerCar'),
  'POST customerBuyInfo': info(olderBuyers, 'customerBuy', 'customerCars'),
  'POST customerSellInfo': info(olderSellers, 'customerSell', 'customerCar'),
  'POST customerTracking': (ask) => {
    const { state, customerTracking } = ask.body
    if (!state || !customerTracking?.info) refuse('请完善跟进信息')
    const row = tracked(ask)
    row.followUps = [{ username: ask.user.realName, createDate: now(), ...customerTracking }, ...row.followUps]
    Object.assign(row, { state, isHasFollowUp: true })
    return told('跟进成功')
  },
  'POST customerTrackingList': (ask) => tracked(ask).followUps,
})
