import type { Loan } from '@/api/loans'
import type { Action } from '@/composables/useActions'
import { goWindow, toast } from '@/frame'
import { btnQx, powerFrom } from '@/session/power'
import { payAddress } from '@/shared/payment/payment'
import Swap from '~icons/ph/arrows-left-right-duotone'
import Coins from '~icons/ph/hand-coins-duotone'
import List from '~icons/ph/list-magnifying-glass-duotone'
import Pen from '~icons/ph/pen-nib-duotone'

const runs = ({ bankCode }: Loan) => bankCode === '200'
const page = (name: string) => `/pages/libFinancialManager/${name}`

const change: Action<Loan> = {
  text: '质押变更',
  icon: Swap,
  who: () => btnQx('pledgeOrder:change'),
  when: runs,
  run: ({ marketId, merchantId, id, bankCode, orderSn, fundingChannels }) =>
    goWindow(page('pledgeChangePage'), { marketId, merchantId, id, bankCode, orderSn, fundingChannels }),
}
const repay: Action<Loan> = {
  text: '申请还款',
  icon: Coins,
  main: true,
  when: runs,
  run: ({ marketName, merchantName, orderSn, fundingChannels, applyDate, applyMoney }) =>
    goWindow(page('applyRepaymentPage'), {
      info: { marketName, merchantName, orderSn, fundingChannels, applyDate, applyMoney },
    }),
}
export const releaseAction: Action<Loan> = {
  text: '申请解押',
  who: () => btnQx('pledgeOrder:release'),
  when: runs,
  run: ({ id, merchantId }) => goWindow(page('unfreezeCar'), { id, merchantId }),
}

/** What can be done with a loan, on its card. */
export const cardActions: Action<Loan>[] = [
  {
    text: '日志',
    who: () => powerFrom('merchan'),
    run: ({ id, merchantId }) => goWindow(page('logInfo'), { merchantId, id }),
  },
  change,
  repay,
  releaseAction,
]

/** The same in its detail, where its log is known and the lender's page can be opened. */
export const detailActions = (hasChanged: () => boolean, leave: () => void): Action<Loan>[] => [
  change,
  {
    text: '质押变更详情',
    icon: List,
    place: 'quick',
    who: () => powerFrom('inspector'),
    when: hasChanged,
    run: ({ id, merchantId }) => goWindow(page('pledgeDetailPage'), { merchantId, id }),
  },
  repay,
  {
    text: '提款申请',
    icon: Pen,
    main: true,
    when: ({ bankUrl }) => !!bankUrl,
    run({ bankUrl }) {
      const url = payAddress(bankUrl)
      if (!url) return toast('提款链接无效')
      leave()
      return goWindow('/pages/webviewPage/webviewPage', { url })
    },
  },
]
