import { carsIn, forMenu, named } from '../figures/common'
import { booked, byMonth, type Count, daysOfMonth, ofToday, sums } from '../records/ledger'
import { serviceOf } from '../records/markets'
import { offerState } from '../records/offers'
import { type Use, uses, usesBy, wantedCars } from '../records/usage'
import { type Ask, type Handler, merchantSide, page, serve } from '../serve'

// Wholesale.
const DEALS: Record<string, Count> = {
  wholesaleNewNumber: 'wholesaleNew',
  wholesaleCancelNumber: 'wholesaleCancelled',
  wholesaleOutNumber: 'wholesaleOut',
}
/** As the list of offers has them. */
const inOffer = (ask: Ask, state: string) =>
  carsIn('01345', ask).filter((car) => offerState(car) === state && serviceOf(car.marketId).isWholesaleSale === '1')
const onOffer = (ask: Ask) => inOffer(ask, '1')

// The use of pages by day.
export const WORDS: Record<string, string> = { 0: '访问', 1: '拨打', 2: '咨询', 3: '分享', 4: '关注' }
export const usageTotals = (rows: Use[]) =>
  Object.entries(WORDS).flatMap(([operation, word]) => {
    const part = rows.filter((row) => row.operation === operation)
    const sum = (field: 'times' | 'people') => part.reduce((count, row) => count + row[field], 0)
    return named('visitName', 'visitNumber', { [`${word}次数`]: sum('times'), [`${word}人数`]: sum('people') })
  })

export const heatPages: Handler = (ask) =>
  page(
    wantedCars(ask).map(({ title, id, times, people }) => ({
      operationTitle: title,
      operationId: id,
      visitNumber: times,
      visitPeopleNumber: people,
    })),
    ask.body,
  )

const usage = (handler: Handler) => forMenu('wholesale:buridPointsDataStat', handler)
const operations = (rows: Use[], field: 'page' | 'role', name: string) =>
  usesBy(rows, field).map(({ name: value, times, people }) => ({
    [name]: value,
    operationNumber: times,
    operationPeopleNumber: people,
  }))

serve('/wholesaleSale', {
  'POST wholesaleSaleByManyApp': forMenu('wholesale:wholesaleCarStat', (ask) => {
    const { startTime, endTime } = ask.body
    const offered = onOffer(ask).filter(
      ({ createdAt }) => (!startTime || createdAt >= startTime) && (!endTime || createdAt <= endTime),
    )
    const everywhere = offered.filter(({ wholesalePlace }) => wholesalePlace === '0').length
    return {
      info: named('wholesaleName', 'wholesaleNumber', {
        批售总数: offered.length,
        场内批售: offered.length - everywhere,
        全国批售: everywhere,
        实时在场: offered.filter(({ inOutState }) => inOutState === '0').length,
      }),
    }
  }),
  'POST wholesaleSaleByOperate': forMenu('wholesale:operateDataStat', (ask) => {
    const merchantId = ask.user.merchantId ?? ask.body.merchantId
    const rows = booked(ask).filter((entry) => !merchantId || entry.merchantId === merchantId)
    const waiting = inOffer(ask, '2').filter((car) => !merchantId || car.merchantId === merchantId)
    return {
      dayInfo: [{ ...sums(ofToday(rows), DEALS), wholesaleStayNumber: waiting.length }],
      monthInfo: daysOfMonth(rows, 'dayTime', DEALS),
      monthlyInfo: byMonth(rows, 'dayTime', DEALS),
    }
  }),
  'POST buriedPointByManyApp': usage((ask) => ({ info: usageTotals(uses(ask)) })),
  // Merchants learn of no other side.
  'POST buriedPointByRoleApp': usage((ask) => ({
    info: operations(uses(ask), 'role', 'operationRole').filter(
      ({ operationRole }) => !merchantSide(ask.user) || operationRole === '车商端',
    ),
  })),
  'POST buriedPointByManyRole': usage((ask) => page(operations(uses(ask), 'page', 'operationName'), ask.body)),
  'POST buriedPointHeatByMany': forMenu('wholesale:carHotStat', (ask) => ({
    topInfo: wantedCars(ask)
      .slice(0, 3)
      .map(({ title, picture }) => ({ operationTitle: title, imgUrl: picture })),
  })),
  'POST heatByMany': forMenu('wholesale:carHotStat', heatPages),
})
