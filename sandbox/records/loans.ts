import type { CompanyOrder, Loan, LoanLogEntry, PledgedCar, Repayment } from '@/api/loans'

import { refuse } from '../ask'
import { daysAgo, hexId, newId, now } from '../make'
import { closePayment, openPayment } from '../payments'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { hold, letGo } from './holders'
import { serviceOf } from './markets'
import { type Merchant, merchantsOf, ofMerchant } from './merchants'

/** Other cars for the same loan. */
export interface PledgeChange {
  id: string
  /** "0" open, "4" in force, "1" refused. */
  state: string
  before: PledgedCar[]
  after: PledgedCar[]
}
export interface LoanRecord extends Omit<Loan, 'applyMoney' | 'applyCarArr' | 'applyOldCarArr' | 'applyArr'> {
  applyMoney: number
  /** Released ones too. */
  cars: PledgedCar[]
  /** The latest first. */
  changes: PledgeChange[]
  log: LoanLogEntry[]
  repaid: Repayment[]
  /** Yuan still owed. */
  left: number
  /** Yuan that the last trial has worked out, and the lender's page for them: each user has his own. */
  trials: Record<string, { yuan?: number; payment?: string }>
}

/** What the server keeps of a car's valuation once the app has asked for one. */
export const keptPrices = table<{ id: string; appraisalPrice: number; newCarGuidePriceCents: number }>('id', () => [])

export function pledged(car: Car, appraisalPrice: number | null = car.appraisalPrice): PledgedCar {
  const { id, vin, rFid, brandName, seriesName, styleName, styleId, licensedAt, mileage } = car
  return {
    id,
    vin,
    rFid,
    brandName,
    seriesName,
    styleName,
    styleId,
    licensedAt,
    mileage,
    appraisalPrice,
    imgUrl: car.sharePath,
    newCarGuidePriceCents: car.newCarGuidePriceCents,
    pledgeState: '1',
    // It stays free until the money is lent.
    frozenStatus: '0',
    frozenDate: null,
    pictureUrl: appraisalPrice === null ? null : `/host/papers/archive-${id}.jpg`,
  }
}

const REFUSED = ['1', '3', '5', '8', '11']
/** Neither refused nor over. */
export const isOpen = ({ applyStatus, bankCode }: LoanRecord) =>
  !REFUSED.includes(applyStatus ?? '') && !['203', '204'].includes(bankCode ?? '')
export const isRunning = ({ bankCode }: LoanRecord) => bankCode === '200'
export const openChange = ({ changes }: LoanRecord) => changes.find(({ state }) => state === '0')
export const pledgedCars = (loan: LoanRecord) => loan.cars.filter(({ pledgeState }) => pledgeState === '1')

export function note(loan: LoanRecord, applyType: string, applyBy: string, plegeLogId?: string) {
  loan.log.unshift({ id: newId(), applyType, applyBy, applyDate: now(), plegeLogId: plegeLogId ?? null })
}

function thaw(car: PledgedCar) {
  Object.assign(car, { frozenStatus: '0', frozenDate: now() })
  letGo(car.id, 'loan')
}
function freeze(car: PledgedCar) {
  Object.assign(car, { frozenStatus: '1', frozenDate: now() })
  hold(car.id, 'loan')
}
function release(car: PledgedCar) {
  car.pledgeState = '0'
  thaw(car)
}
export const releaseCars = (loan: LoanRecord, ids: string[]) =>
  loan.cars.filter(({ id }) => ids.includes(id)).forEach(release)
/** From the car's own page. */
export const releaseCar = (id: string) => loans.rows.filter(isRunning).forEach((loan) => releaseCars(loan, [id]))

/** Only what its owner has in stock, and nobody else holds, secures a loan. */
function checkPledges({ merchantId }: LoanRecord, pledges: PledgedCar[]) {
  const isFree = ({ id }: PledgedCar) => {
    const car = cars.find(id)
    return car?.relationId === merchantId && '01'.includes(car.state) && car.frozenStatus === '0'
  }
  if (!pledges.every(isFree)) refuse('质押车辆已不在该车商库存中或已被冻结，不能通过')
}

function lend(loan: LoanRecord) {
  Object.assign(loan, { bankCode: '200', left: Math.round(loan.applyMoney * 10_000) })
  loan.cars.forEach(freeze)
}

/** The lender's page on which the merchant signs for the money. */
function toSign(loan: LoanRecord): string {
  return openPayment({
    title: `提款签约 ${loan.orderSn}`,
    fen: 0,
    consent: true,
    paid() {
      Object.assign(loan, { bankCode: '100', bankUrl: null })
      note(loan, '7', loan.merchantName)
    },
    declined: () => void (loan.bankUrl = toSign(loan)),
  })
}

const BANK = '资金方'
const twice = ({ marketId, fundingChannels }: LoanRecord) => {
  const { isSecondReview, isFundingChannels = '' } = serviceOf(marketId)
  return isSecondReview === '1' && String(isFundingChannels).split(',').includes(String(fundingChannels))
}
const stage = ({ applyStatus, bankCode }: LoanRecord) => (bankCode ? `bank ${bankCode}` : applyStatus!)

/** What the market and the lender do when they agree, by where the loan stands. */
const PASSES: Record<string, (loan: LoanRecord) => void> = {
  0(loan) {
    loan.applyStatus = twice(loan) ? '7' : '2'
    note(loan, '3', '市场核价')
  },
  7(loan) {
    loan.applyStatus = '2'
    note(loan, '5', '市场复核')
  },
  2(loan) {
    loan.applyStatus = '4'
    note(loan, twice(loan) ? '15' : '5', '市场复核')
  },
  4(loan) {
    Object.assign(loan, { applyStatus: '6', bankCode: '202' })
    note(loan, '13', BANK)
  },
  'bank 202'(loan) {
    Object.assign(loan, { bankCode: '205', bankUrl: toSign(loan) })
    note(loan, '6', BANK)
  },
  'bank 100'(loan) {
    lend(loan)
    note(loan, '8', BANK)
  },
}
const REFUSALS: Record<string, [applyStatus: string, log: string]> = {
  0: ['1', '2'],
  7: ['8', '4'],
  2: ['3', '4'],
  4: ['5', '4'],
}
export const waits = (loan: LoanRecord) => stage(loan) in PASSES
export function pass(loan: LoanRecord) {
  const next = PASSES[stage(loan)] ?? refuse('当前状态不能进行此操作')
  checkPledges(loan, loan.cars)
  next(loan)
}
export function turnDown(loan: LoanRecord) {
  const [applyStatus, type] = REFUSALS[stage(loan)] ?? []
  if (!applyStatus) loan.bankCode = '203'
  else loan.applyStatus = applyStatus
  note(loan, type ?? '9', type ? '市场复核' : BANK)
}

/** The cars are exchanged, or all stays as it was. */
export function decideChange(loan: LoanRecord, passes: boolean) {
  const change = openChange(loan) ?? refuse('没有待审核的质押变更')
  const held = pledgedCars(loan).map(({ id }) => id)
  if (passes)
    checkPledges(
      loan,
      change.after.filter(({ id }) => !held.includes(id)),
    )
  change.state = passes ? '4' : '1'
  if (!passes) return
  const stay = change.after.map(({ id }) => id)
  releaseCars(
    loan,
    loan.cars.map(({ id }) => id).filter((id) => !stay.includes(id)),
  )
  loan.cars = change.after
  loan.cars.forEach(freeze)
}

/** Opens the lender's page for what the last trial has worked out. An older page ends, so that nothing is paid twice. */
export function beginRepayment(loan: LoanRecord, userId: string) {
  const { yuan = refuse('请先试算'), payment } = loan.trials[userId] ?? {}
  closePayment(payment)
  const page = openPayment({
    title: `还款 ${loan.orderSn}`,
    fen: Math.round(yuan * 100),
    paid() {
      const paid = Math.min(yuan, loan.left)
      loan.left = Math.round((loan.left - paid) * 100) / 100
      loan.repaid.unshift({ backMoney: paid, totalAmount: paid, backDate: now() })
      // What others have worked out is no longer true.
      for (const other of Object.values(loan.trials)) closePayment(other.payment)
      loan.trials = {}
      if (loan.left) return
      loan.bankCode = '204'
      note(loan, '10', BANK)
      // They stay the cars of this loan.
      for (const car of pledgedCars(loan)) thaw(car)
    },
  })
  loan.trials[userId] = { payment: page }
  return page
}

const numberOf = (time: string, count: number) =>
  `KR${time.slice(0, 10).replaceAll('-', '')}${String(count).padStart(6, '0')}`
export function newLoan(merchant: Merchant, own: Partial<LoanRecord> & Pick<LoanRecord, 'applyMoney' | 'cars'>) {
  const loan: LoanRecord = {
    id: newId(),
    orderSn: numberOf(now(), Date.now() % 1_000_000),
    ...ofMerchant(merchant),
    applyDate: now(),
    fundingChannels: '0',
    applyStatus: '0',
    bankCode: null,
    bankUrl: null,
    changes: [],
    log: [],
    repaid: [],
    left: 0,
    trials: {},
    ...own,
  }
  if (!loan.log.length) note(loan, '1', merchant.respoName)
  return loan
}

interface Seed {
  /** Audit, lender, and the kinds of what has happened so far. */
  state: [applyStatus: string, bankCode: string | null, log: string]
  /** Values of its cars; without them one car at its own value. */
  values?: number[]
  money?: number
  channel?: string
  then?: (loan: LoanRecord, spare: () => Car | undefined) => void
}
const RUNNING: Seed['state'] = ['6', '200', '1 3 5 13 6 7 8']
const special: Seed[] = [
  // 90 that stay cover a loan of 63 exactly.
  { state: RUNNING, values: [45, 45, 10], money: 63 },
  { state: RUNNING, values: [10.25, 10.25], money: 12, channel: '2' },
  {
    state: RUNNING,
    values: [20, 15, 12],
    money: 10,
    channel: '4',
    then: (loan) => releaseCars(loan, [loan.cars[1]!.id]),
  },
  {
    state: RUNNING,
    values: [1.04, 1.04, 1.04, 18],
    money: 6,
    channel: '8',
    then(loan, spare) {
      const car = spare()
      if (!car) return
      const [out, ...stay] = loan.cars
      const change = { id: hexId('change', loan.id), state: '0', before: [out!, ...stay] }
      loan.changes.push({ ...change, after: [...stay, pledged(car, 9.6)] })
      note(loan, '11', loan.merchantName, change.id)
    },
  },
  {
    state: RUNNING,
    values: [16, 14],
    money: 20,
    then(loan) {
      loan.left = 150_000
      loan.repaid.push(
        { backMoney: 30_000, totalAmount: 30_420.5, backDate: daysAgo(3) },
        { backMoney: 20_000, totalAmount: 20_310, backDate: daysAgo(20) },
      )
    },
  },
  { state: RUNNING, channel: '5' },
]
const states: Seed[] = (
  [
    ['0', null, '1'],
    ['1', null, '1 2'],
    ['7', null, '1 3'],
    ['8', null, '1 3 4'],
    ['2', null, '1 3'],
    ['3', null, '1 3 4'],
    ['4', null, '1 3 5'],
    ['5', null, '1 3 5 4'],
    ['6', '202', '1 3 5 13'],
    ['6', '205', '1 3 5 13 6'],
    ['6', '100', '1 3 5 13 6 7'],
    ['6', '203', '1 3 5 13 6 7 9'],
    ['6', '204', '1 3 5 13 6 7 8 10'],
    ['10', null, '1 3 5'],
    ['11', null, '1 3 5 14'],
    ['12', null, '1 3 5 15'],
  ] satisfies Seed['state'][]
).map((state) => ({ state }))

export const loans = table<LoanRecord>('id', () => {
  const free = (merchantId: string) =>
    cars.rows.filter(
      ({ relationId, state, frozenStatus, financeCar, carTransferStatus }) =>
        relationId === merchantId &&
        '01'.includes(state) &&
        ![frozenStatus, financeCar].includes('1') &&
        !carTransferStatus,
    )
  const made: LoanRecord[] = []
  // One car is told to be pledged.
  const lent = cars.rows.filter(({ pledgeState }) => pledgeState === '1')
  // The first cars stay free for new loans.
  function make(merchant: Merchant, seeds: Seed[], kept: number, stock = free(merchant.merchantId).slice(kept)) {
    const spare = () => stock.pop()
    for (const { state, values, money, channel, then } of seeds) {
      const [applyStatus, bankCode, log] = state
      const own = (values ?? [undefined]).flatMap((value) => {
        const car = spare()
        return car ? [pledged(car, value)] : []
      })
      if (!own.length) return
      const place = made.length
      const worth = own.reduce((sum, { appraisalPrice }) => sum + Number(appraisalPrice), 0)
      const loan = newLoan(merchant, {
        id: hexId('loan', place),
        applyStatus,
        bankCode,
        cars: own,
        applyMoney: money ?? Math.floor(worth * 6) / 10,
        applyDate: daysAgo(place + 1),
        orderSn: numberOf(daysAgo(place + 1), place + 1),
        fundingChannels: channel ?? ['0', '4', '8', '2'][place % 4]!,
        log: log
          .split(' ')
          .map((applyType, index) => ({
            id: hexId('loan log', place, index),
            applyType,
            plegeLogId: null,
            applyBy: applyType === '1' || applyType === '7' ? merchant.respoName : '周建明',
            applyDate: daysAgo(place + 1, 9 + index),
          }))
          .reverse(),
      })
      if (bankCode === '200') lend(loan)
      if (bankCode === '205') loan.bankUrl = toSign(loan)
      then?.(loan, spare)
      made.push(loan)
    }
  }
  const [first, second, ...others] = merchantsOf('671')
  make(first!, [...special, ...states, { state: RUNNING }, { state: RUNNING }], 12)
  make(second!, [...states.slice(0, 3), { state: RUNNING }], 2)
  for (const merchant of others) make(merchant, [{ state: RUNNING }, { state: RUNNING }], 3)
  make(
    merchantsOf('fb9')[0]!,
    [
      { state: ['7', null, '1 3'], channel: '4' },
      { state: RUNNING, channel: '0' },
    ],
    3,
  )
  make(first!, [{ state: RUNNING }], 0, lent)
  return made
})

const PARTNERS = ['58金融', '东天红', '卡狗', '一猫']
/** Cars that finance companies have frozen through their own systems. */
export const companyOrders = table<CompanyOrder>('id', () => {
  const lent = new Set(loans.rows.flatMap((loan) => loan.cars.map(({ id }) => id)))
  const isFree = ({ id, state, frozenStatus, carTransferStatus }: Car) =>
    state === '1' && frozenStatus === '0' && !carTransferStatus && !lent.has(id)
  return ['671', 'fb9'].flatMap((marketId) =>
    merchantsOf(marketId).flatMap(({ marketName, merchantId, merchantName, respoName, merchantPhone }, place) => {
      // The first ones stay free.
      const own = cars.rows.filter((car) => car.relationId === merchantId && isFree(car)).reverse()
      return ['1', '2', '0', '3'].slice(0, place ? 1 : 4).flatMap((frozenStatus, index) => {
        // The first order has several cars, but the picture of one.
        const ordered = own.splice(0, index || place || marketId !== '671' ? 1 : 3)
        const [car] = ordered
        if (!car) return []
        if (frozenStatus === '1')
          for (const one of ordered) {
            hold(one.id, 'company')
            one.frozenType = '4'
          }
        return {
          id: hexId('company order', merchantId, index),
          orderSn: `JR${hexId('company order number', merchantId, index).slice(0, 14).toUpperCase()}`,
          marketId,
          marketName,
          merchantId,
          merchantName,
          respoName,
          merchantPhone,
          frozenStatus,
          channelPartner: PARTNERS[(place + index) % 4]!,
          createDate: daysAgo(place + index * 9 + 1),
          settleDate: frozenStatus === '0' ? daysAgo(place + index) : null,
          vin: ordered.map(({ vin }) => vin).join(),
          coverUrl: car.sharePath,
          brandName: car.brandName,
          styleName: car.styleName,
        }
      })
    }),
  )
})
