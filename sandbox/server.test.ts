/*
 * Sends calls to the sandbox server as named users and then looks at the record tables, which live
 * in the same process, to see what the calls changed. Rows found before a call are checked again
 * after it, as handlers change them in place. Besides the app's calls, the tests use the journal,
 * the panel, the hosted files and the member balances, some through requests and some through the
 * record functions themselves. The order of calls within a test matters, because each step starts
 * from the state that the one before it left.
 */
import { beforeEach, expect, test, vi } from 'vitest'

import { retTime } from '@/common/dates'
import { accessKeySign, encryptPassword, loginSign } from '@/server/signs'

import { as, request } from './as'
import { happen } from './happenings'
import { forceNext } from './journal'
import { type Car, cars } from './records/cars'
import { passages } from './records/gates'
import { invoices } from './records/invoices'
import { memberFlags, memberOf, pay, payBack } from './records/members'
import { merchantsOf } from './records/merchants'
import { collide } from './serve'
import { calls, reset, sent, server, unknownPaths } from './server'

// Rows, journal and unknown paths are module state. The exact lists expected below hold only if
// nothing remains from the test before.
beforeEach(reset)

test('signing in takes the password under its time and the sign of the user name', async () => {
  const date = retTime()
  // The body carries the very `date` that the password was encrypted with. The mere presence of
  // `marketId` in `more` turns LOGIN into SLOGIN.
  const signIn = (name: string, password: string, more = {}) =>
    as('', `/app/login/AUTH_SHOPAPP_${'marketId' in more ? 'S' : ''}LOGIN`, {
      username: name,
      password: encryptPassword(password, date),
      date,
      ...more,
    })
  const { result } = await signIn('merchan', 'Market123')
  expect((await request('/lanyu/sys/user/getUserByToken', null, result.Authentication)).result).toMatchObject({
    username: 'merchan',
    deptName: '车商角色',
    marketId: '671',
  })
  // Only the case of the first letter differs from the password that was accepted above.
  expect(await signIn('merchan', 'market123')).toMatchObject({ code: 500, message: '用户名或密码错误' })
  expect(await as('', '/sys/user/getUserByToken')).toMatchObject({ code: 401 })

  // One sign made from the name serves both to list the markets of the user and to sign in to one
  // of them.
  const sign = loginSign('double')
  const markets = (await as('', '/sys/sLoginInfo', { username: 'double', sign })).result
  expect(markets.map(({ marketId }: { marketId: string }) => marketId)).toEqual(['671', 'caf'])
  // A sign that is valid for another name must not open this one.
  expect(await as('', '/sys/sLoginInfo', { username: 'double', sign: loginSign('merchan') })).toMatchObject({
    code: 500,
  })
  const inCaf = await signIn('double', 'Market123', { marketId: 'caf', sign })
  expect((await request('/lanyu/sys/user/getUserByToken', null, inCaf.result.Authentication)).result.marketId).toBe(
    'caf',
  )
})

test('a list holds what the user may see and the query asks for', async () => {
  // `query` is spread last, so it can replace the page of 1000 rows that is asked for by default.
  const list = async (username: string, query: object): Promise<Car[]> =>
    (await as(username, '/car/selectByMany', { pageNum: 1, pageSize: 1000, ...query })).result.list
  // The distinct values of one field. Expecting exactly `['671']` therefore also proves that the
  // list was not empty.
  const only = (field: keyof Car, rows: Car[]) => [...new Set(rows.map((car) => car[field]))]

  expect(only('marketId', await list('admine', {})).length).toBeGreaterThan(4)
  expect(only('marketId', await list('group', {}))).not.toContain('bf1')
  // An empty `marketId` still yields only the user's own market, while naming a foreign one is
  // refused with a message.
  expect(only('marketId', await list('market', { marketId: '' }))).toEqual(['671'])
  expect((await as('market', '/car/selectByMany', { marketId: 'caf' })).message).toBe('您没有权限查看该车市')
  expect(only('merchantName', await list('merchan', {}))).toEqual(['宏达名车'])

  const [car] = await list('market', {})
  // The last six characters of the VIN, in lower case, are enough to find the car. The answer must
  // hold that car and no other.
  expect(await list('market', { vin: car?.vin.slice(-6).toLowerCase() })).toEqual([car])
  expect(only('state', await list('market', { stateMany: "'3','4'" })).sort()).toEqual(['3', '4'])
  // The end is a bare day, cut from the car's own creation time. A car made at 14:00 on that day
  // must still be listed, so the end day counts to its close.
  const span = { startTime: '2000-01-01 00:00:00', endTime: car?.createdAliasAt.slice(0, 10) }
  expect(await list('market', span)).toContainEqual(car)
  expect(await list('market', { ...span, endTime: '2000-01-02' })).toEqual([])

  const second = (await as('market', '/car/selectByMany', { pageNum: 2, pageSize: 100 })).result
  // Two pages of 100 cover 200 rows, so a next page exists only above that. A total of 250 gives 3
  // pages and `hasNextPage` true.
  expect(second).toMatchObject({ pageNum: 2, hasNextPage: second.total > 200, pages: Math.ceil(second.total / 100) })
})

test('a car goes its road by those who may, and keeps its state when refused', async () => {
  // Barred cars are left out, because a market cannot approve their entry, as the end of this test
  // shows.
  const find = (state: string, examineState: string, market = '671') =>
    cars.rows.find(
      (car) => car.marketId === market && car.state === state && car.examineState === examineState && !car.blackCar,
    ) as Car
  const refused = async (car: Car, answer: Promise<{ code: number }>) => {
    // A copy is needed, since the handler changes the row itself and comparing the row with itself
    // would prove nothing.
    const before = { ...car }
    expect((await answer).code).toBe(500)
    expect(car).toEqual(before)
  }

  const car = find('3', '0')
  // Three refusals before the one approval: the merchant may not approve his own car, nor may
  // another market, and a rejection needs a reason.
  await refused(car, as('merchan', `/car/toInExamine/${car.id}`))
  await refused(car, as('marketcaf', `/car/toInExamine/${car.id}`))
  await refused(car, as('market', '/car/toInEeject', { carId: car.id, rejectContent: '' }))
  await as('market', `/car/toInExamine/${car.id}`)
  expect(car).toMatchObject({ state: '0', examineState: '1' })

  // The merchant asks for state 1 but gets 5/6, as the market must approve the shelf first.
  await as('merchan', '/car/updateCarStateById', { id: car.id, state: 1 })
  expect(car).toMatchObject({ state: '5', examineState: '6' })
  await as('market', `/car/toShelfExamine/${car.id}`)
  // The freeze has to be lifted before the exit can be asked for again. The same call is refused
  // before the thaw and goes through after it.
  await as('market', '/car/carFrozenStatus', { id: car.id })
  await refused(car, as('merchan', '/car/toOutApply', { carId: car.id }))
  await as('market', '/car/carThawStatus', { id: car.id })
  await as('merchan', '/car/toOutApply', { carId: car.id, rejectContent: '已售出' })
  expect(car).toMatchObject({ state: '4', examineState: '3' })
  // This call takes a list. The rejected exit puts the car back to state 1 and keeps the reason on
  // it.
  await as('market', '/carInfo/toOutEejectList', [{ carId: car.id, rejectContent: '欠费' }])
  expect(car).toMatchObject({ state: '1', examineState: '5', rejectContent: '欠费' })

  const barred = cars.rows.find(({ blackCar }) => blackCar === '1') as Car
  await refused(barred, as('market', `/car/toInExamine/${barred.id}`))
})

test('the journal tells what was asked, what nobody answers, and forces answers', async () => {
  // The forced answer is used up by one call, so the second identical call reaches the real
  // handler and gets 200.
  forceNext({ path: '/verify/sendSms', code: 500, message: '短信发送失败' })
  const body = { sendType: 1, mobile: '13800010001', sign: accessKeySign() }
  expect(await as('', '/verify/sendSms', body)).toMatchObject({ code: 500, message: '短信发送失败' })
  expect(await as('', '/verify/sendSms', body)).toMatchObject({ code: 200 })
  // Both calls are listed, since the server writes to the journal before it looks for a forced
  // answer.
  expect(sent('/verify/sendSms')).toEqual([body, body])
  // The server reports an unknown path on the console. Silencing it once keeps the test output
  // quiet.
  vi.spyOn(console, 'error').mockImplementationOnce(() => {})
  expect(await as('market', '/no/such', {})).toMatchObject({ code: 500, message: expect.stringContaining('/no/such') })
  expect([...unknownPaths]).toEqual(['POST /no/such'])
  expect(calls.at(-1)).toMatchObject({ path: '/no/such', user: 'market' })
})

test('a path has one answer', async () => {
  const open = 'GET /market/getTestType/:marketId/:company'
  const others = ['GET /market/getTestType/:marketId/1', 'GET /market/getTestType/caf/1', 'GET /market/getMarket/:id']
  // The first pair fits at every place, as `:company` takes the 1. The second path has no open
  // part, so only equality would count. The third has 4 parts against 5.
  expect(others.map((other) => collide(open, other))).toEqual([true, false, false])
  expect((await as('merchan', '/market/getTestType/caf/1')).result).toEqual(['1', '2', '7'])
})

test('what others do changes the records, and is refused when it cannot be', async () => {
  // The panel lies outside `/lanyu`, so these requests need no session and do not enter the
  // journal.
  const panel = (path: string, body: object | null = null) => request(`/sandbox-panel/${path}`, body)
  const { records } = (await panel('happenings')).find(({ name }: { name: string }) => name === 'invoiceIssued')
  const invoice = invoices.find(records[0].id)!
  expect(await panel('happen', { name: 'invoiceIssued', id: invoice.id })).toMatchObject({ code: 200 })
  expect(invoice).toMatchObject({ invoiceStatus: '1', invoiceNumber: expect.stringMatching(/^\d{20}$/) })
  // An invoice that is already issued cannot be issued a second time.
  expect(await panel('happen', { name: 'invoiceIssued', id: invoice.id })).toMatchObject({ code: 500 })

  const car = cars.rows.find(
    ({ state, inOutState, frozenStatus }) => state === '1' && !Number(inOutState) && frozenStatus === '0',
  )!
  happen('carLeaves', car.id)
  expect(car).toMatchObject({ inOutState: '1', inOutAreaState: '1' })
  happen('carEnters', car.id)
  // Set on the row directly, so that the gate rule is tested without the market's freeze call.
  car.frozenStatus = '1'
  expect(() => happen('carLeaves', car.id)).toThrow('冻结车辆禁止出场')
  expect(passages.rows.slice(0, 2).map(({ carState }) => carState)).toEqual(['1', '2'])
})

test('names of photos, documents and videos hold what they promise', async () => {
  // Latin-1 turns each byte into one character, so the first eight bytes of a binary file can be
  // matched as text.
  const start = async (path: string) =>
    Buffer.from(await (await server.request(`/host/${path}`)).arrayBuffer())
      .toString('latin1')
      .slice(0, 8)
  expect(await start(`cars/${cars.rows[0]!.id}-1.jpg`)).toMatch(/^\xff\xd8\xff/)
  expect(await start('microShop/sample.pdf')).toMatch(/^%PDF/)
  // An MP4 begins with a four-byte length and then `ftyp`, which therefore ends exactly at the
  // eighth byte.
  expect(await start('videos/sample.mp4')).toMatch(/ftyp$/)
})

test('a member pays from the balances that the product names, and gets his money back into them, once', () => {
  const [first, newcomer, poor] = merchantsOf('671').map(({ merchantId }) => merchantId)
  // The charged 3260.1 goes first and the remaining 40 comes from the given money, which falls
  // from 500.2 to 460.2.
  pay(first!, 3300.1, { recordId: 'order', goodsName: '检测' }, 2)
  expect(memberOf(first)).toMatchObject({ moneyChargeSurplus: 0, moneyGiveSurplus: 460.2 })
  // The refund is found by its `recordId`. The second attempt returns false and moves nothing, as
  // the balances below confirm.
  expect([payBack('order'), payBack('order')]).toEqual([true, false])
  expect(memberOf(first)).toMatchObject({ moneyChargeSurplus: 3260.1, moneyGiveSurplus: 500.2 })
  expect(() => pay(poor!, 1, { goodsName: '检测' })).toThrow('账户余额不足')
  expect([first, newcomer].map((id) => memberFlags(id)[0]!.isMerchantMember)).toEqual(['0', '1'])
})
