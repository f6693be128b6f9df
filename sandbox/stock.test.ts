/*
 * Checks who may move a car from one state to the next and where it lands. Each row of the table
 * names a user, a start, changed fields, a step and the end, or false for a refusal. The car is
 * put into the start state directly in the records, the step is sent as a real call, and the same
 * row is read again. Two further tests cover the order of requests and the way through the recycle
 * bin.
 */
import { beforeEach, expect, it } from 'vitest'

import { as } from './as'
import { type Car, cars, deletedCars } from './records/cars'
import { isInDeal } from './records/deals'
import { accountsOf } from './records/users'
import { reset } from './server'

// The tests overwrite fields of shared rows, so leftovers of one case would decide the next.
beforeEach(reset)

/**
 * Gives the arguments that follow the user name in `as`. It is a function because the car is
 * chosen only when the case runs.
 */
type Step = (car: Car) => [path: string, body?: object]
/**
 * Sends the id under both names, `id` and `carId`, so one helper suits calls that read either.
 */
const posted =
  (path: string, more: object = {}): Step =>
  ({ id }) => [path, { id, carId: id, ...more }]
/**
 * The id goes into the path and no body is sent.
 */
const got =
  (path: string): Step =>
  ({ id }) => [`${path}/${id}`]
const set = (state: number) => posted('/car/updateCarStateById', { state })
const REASON = { rejectContent: '资料不全' }

const applyEntry = posted('/car/toInApply')
const approveEntry = posted('/car/getToInExamine')
const rejectEntry = posted('/car/toInEeject', REASON)
const approveShelf = got('/car/toShelfExamine')
const rejectShelf = posted('/car/toShelfEeject', REASON)
const applyExit = posted('/car/toOutApply', { rejectContent: '出售' })
const approveExit = got('/car/toOutExamine')
const rejectExit = posted('/car/toOutEeject', REASON)
const special = posted('/carInfo/getCarStateById')
const FROZEN = { frozenStatus: '1' }
const BARRED = { blackCar: '1' }

// Market 671 approves every step itself, caf leaves that to its merchants.
it.each<[who: string, from: string, fields: Partial<Car>, step: Step, to: string | false]>([
  ['merchan', '3/2', {}, applyEntry, '3/0'],
  ['merchan', '0/1', {}, applyEntry, false],
  ['merchan', '3/0', {}, approveEntry, false],
  ['market', '3/0', {}, approveEntry, '0/1'],
  ['market', '3/0', BARRED, approveEntry, false],
  ['market', '3/0', { blackCar: '0' }, approveEntry, '0/1'],
  ['marketcaf', '3/0', {}, approveEntry, false],
  ['market', '3/0', {}, rejectEntry, '3/2'],
  ['market', '3/0', {}, posted('/car/toInEeject', { rejectContent: '' }), false],
  ['merchancaf', '3/0', { marketId: 'caf', ...BARRED }, approveEntry, '0/1'],
  ['merchancaf', '3/2', { marketId: 'caf', isInExamine: '1' }, set(0), '0/1'],
  ['merchan', '0/1', {}, set(1), '5/6'],
  ['merchancaf', '0/1', { marketId: 'caf', isShelfExamine: '1' }, set(1), '1/7'],
  ['merchan', '5/6', {}, approveShelf, false],
  ['market', '5/6', {}, approveShelf, '1/7'],
  ['market', '5/6', BARRED, approveShelf, false],
  ['market', '5/6', {}, rejectShelf, '5/8'],
  ['merchan', '5/8', {}, set(1), '5/6'],
  ['merchan', '1/7', {}, applyExit, '4/3'],
  ['merchan', '1/7', FROZEN, applyExit, false],
  ['merchan', '1/7', { ...FROZEN, isPaymentExamine: '1' }, applyExit, '4/3'],
  ['market', '4/3', {}, approveExit, '2/4'],
  ['market', '4/3', FROZEN, approveExit, false],
  ['market', '4/B', {}, approveExit, false],
  ['market', '4/3', { formerState: '0' }, rejectExit, '0/5'],
  ['merchanfew', '1/7', {}, set(2), false],
  ['merchan', '1/7', {}, set(2), '2/4'],
  ['merchan', '1/7', {}, special, false],
  ['market', '1/7', FROZEN, special, '2/4'],
  ['market', '2/4', {}, special, false],
  ['merchan', '1/7', {}, posted('/car/carFrozenStatus'), false],
])('%s with a car at %s %o', async (who, from, fields, step, to) => {
  // '3/0' means state 3 and `examineState` 0.
  const [state = '', examineState = ''] = from.split('/')
  const marketId = fields.marketId ?? '671'
  // The car belongs to a merchant of the market under test, whoever makes the call. So 'marketcaf'
  // without fields meets a car of 671 and is refused.
  const merchant = accountsOf(marketId === '671' ? 'merchan' : 'merchancaf')[0]!
  const car = cars.rows.find((row) => row.relationId === merchant.merchantId && row.isCarType === '1')!
  // The order matters: neutral values first, then the fields of the case, which may freeze or bar
  // the car, and the start state last.
  Object.assign(car, { frozenStatus: '0', blackCar: null, isPaymentExamine: '0' }, fields, { state, examineState })

  const reply = await as(who, ...step(car))
  // A refusal must also leave the car where it was. For `false` the expected place is `from`, so a
  // car at 0/1 has to stay at 0/1.
  expect({ done: reply.code === 200, at: `${car.state}/${car.examineState}` }).toEqual({ done: !!to, at: to || from })
})

it('shows the newest request first, however long its car has been here', async () => {
  const { merchantId } = accountsOf('merchan')[0]!
  const isFree = (car: Car) => car.relationId === merchantId && car.state === '1' && car.frozenStatus === '0'
  // The car that has been here longest would come last if the list went by `createdAt`, which
  // makes it the telling choice.
  const oldest = cars.rows.filter(isFree).sort((a, b) => a.createdAt.localeCompare(b.createdAt))[0]!
  await as('merchan', ...applyExit(oldest))
  const waiting = (orderNum: string | null) =>
    as('market', '/car/selectByMany', { stateMany: "'4'", orderNum, pageNum: 1, pageSize: 99 })
  expect((await waiting(null)).result.list[0]!.id).toBe(oldest.id)
  // '1' turns the order round, so the newest request stands at the end.
  expect((await waiting('1')).result.list.at(-1)!.id).toBe(oldest.id)
})

it('takes a deleted car to the recycle bin, and an edited one back to where cars enter', async () => {
  // A car in a deal or a frozen one is passed over, so that neither can be the cause of the
  // refusal below.
  const { id } = cars.rows.find((car) => !isInDeal(car) && car.frozenStatus === '0')!
  expect((await as('merchanfew', '/car/deleteCar', { id })).code).toBe(500)
  await as('market', '/car/deleteCar', { id })
  expect([cars.find(id), deletedCars.find(id)?.id]).toEqual([undefined, id])

  // The edited mileage is kept, but the state that was sent is not: the car returns at 3/0 and
  // must be approved again.
  await as('market', '/car/carRecover', { id, mileage: 3.3, state: '1', frozenStatus: '0' })
  expect(cars.find(id)).toMatchObject({ mileage: 3.3, state: '3', examineState: '0' })
  expect(deletedCars.find(id)).toBeUndefined()
})
