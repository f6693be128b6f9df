import { daysAgo, now } from '../make'
import { table } from '../tables'
import { cars } from './cars'
import { merchantsOf } from './merchants'
import { secondHand, secondHandId } from './outside'

/** The account of a merchant at the second-hand market. */
export interface SecondHandAccount {
  merchantId: string
  marketId: string
  xianyuAccount: string
  xianyuTime: string
  vip_rank: number
  /** None: the market sets no limit. */
  max_car_publish_limit: number | null
}
export const secondHandAccount = (merchantId: string, marketId: string, own: Partial<SecondHandAccount> = {}) => ({
  merchantId,
  marketId,
  xianyuAccount: `好车${merchantId.slice(0, 4)}`,
  xianyuTime: now(),
  vip_rank: 6,
  max_car_publish_limit: 6,
  ...own,
})
/** The first merchant has some room, the third none, the fourth no limit. The others have no account. */
export const secondHandAccounts = table<SecondHandAccount>('merchantId', () =>
  ['671', 'fb9', 'd25'].flatMap((marketId) => {
    const [first, , full, free] = merchantsOf(marketId)
    return [
      first && secondHandAccount(first.merchantId, marketId, { xianyuTime: daysAgo(40), vip_rank: 7 }),
      full && secondHandAccount(full.merchantId, marketId, { xianyuTime: daysAgo(30), max_car_publish_limit: 0 }),
      free &&
        secondHandAccount(free.merchantId, marketId, {
          xianyuTime: daysAgo(20),
          vip_rank: 2,
          max_car_publish_limit: null,
        }),
    ].filter((account) => !!account)
  }),
)

interface LogLine {
  createBy: string | null
  createTime: string
  logContents: string
  xianyuReviewState: string
  xianyuReason: string | null
}
/** A stock car at the second-hand market. */
export interface SecondHandCar {
  id: string
  carId: string
  xianyuState: string | null
  /** "0" waiting, "1" approved, "2" rejected. */
  xianyuReviewState: string
  xianyuReason: string | null
  xianyuTime: string | null
  log: LogLine[]
}
export const secondHandCars = table<SecondHandCar>('id', () =>
  secondHand(cars.rows).map(([car, [review, state, reason = null]], index) => {
    const line = { createBy: '李娜', createTime: daysAgo(index + 1), xianyuReason: null }
    return {
      id: secondHandId(car),
      carId: car.id,
      xianyuState: state,
      xianyuReviewState: review,
      xianyuReason: reason,
      xianyuTime: state === '0' ? daysAgo(index, 15) : null,
      log: [
        { ...line, logContents: '提交闲鱼同步', xianyuReviewState: '0' },
        ...(reason
          ? [{ ...line, createBy: null, logContents: '审核驳回', xianyuReviewState: '2', xianyuReason: reason }]
          : []),
      ],
    }
  }),
)
/** It waits for its review, or stands there. */
export const isLive = ({ xianyuState, xianyuReviewState }: SecondHandCar) =>
  xianyuReviewState === '0' || xianyuState === '0'
export const liveCarsOf = (merchantId: string) =>
  secondHandCars.rows.filter((record) => isLive(record) && cars.find(record.carId)?.merchantId === merchantId)
export function takeDown(record: SecondHandCar) {
  record.xianyuState = '-2'
  if (record.xianyuReviewState === '0') record.xianyuReviewState = '2'
  Object.assign(cars.find(record.carId) ?? {}, { xianYuId: null })
}
