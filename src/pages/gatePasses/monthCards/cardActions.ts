import { dumpMonth, manyInfo, type MonthCard } from '@/api/control'
import type { Action } from '@/composables/useActions'
import { isThere } from '@/composables/useOnce'
import { goWindow } from '@/frame'
import { goPhone } from '@/phone/dialler'
import { btnQx } from '@/session/power'

import { buysCards, isExpired, mayPayIn } from './cards'
import { payFor } from './payment'

export const openCard = ({ id }: MonthCard) => goWindow('/pages/monthlyRentalCar/monthlyRentalCarInfo', { id })

const removal = (text: string): Action<MonthCard> => ({
  text,
  who: () => btnQx('monthCar:delete'),
  question: () => ({ title: '移除车辆', text: '确定要移除该车辆吗？' }),
  run: ({ id }) => dumpMonth(id),
  trace: ({ id }) => isThere(manyInfo(id)),
  done: '移除成功',
  refused: 'close',
})
const change: Action<MonthCard> = {
  text: '编辑',
  who: () => btnQx('monthCar:updata'),
  run: ({ id }) => goWindow('/pages/monthlyRentalCar/monthlyRentalCarAdd', { id }),
}
const payment: Action<MonthCard> = {
  text: (card) => (isExpired(card) ? '续费' : '缴费'),
  main: true,
  who: buysCards,
  when: ({ marketId }) => mayPayIn(marketId),
  run: payFor,
  // A colleague may have paid the next period.
  now: { read: ({ id }) => manyInfo(id), shown: ['efectiveEndTime'] },
}
export const listActions = [removal('移除车辆'), change, payment]
export const detailActions: Action<MonthCard>[] = [
  { ...removal('删除'), then: 'back' },
  {
    text: '支付记录',
    run: ({ id, marketId }) => goWindow('/pages/monthlyRentalCar/payRecordsPage', { id, marketId }),
  },
  {
    text: '电话',
    who: () => !buysCards(),
    when: ({ contactNumber }) => !!contactNumber,
    run: ({ contactNumber }) => goPhone(contactNumber!),
  },
  change,
  payment,
]
