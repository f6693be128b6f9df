import { reactive } from 'vue'

import type { LoanQuery } from '@/api/loans'
import type { FilterMenu } from '@/composables/useFilters'
import { me } from '@/session/me'
import { marketSide, merchantSide } from '@/session/power'
import { ownerMenu } from '@/shared/market/ownerMenu'

/** Whose orders a list begins with: a market's, or a merchant's own. Those above them choose. */
export const orderQuery = () =>
  reactive<LoanQuery>({
    marketId: marketSide() || merchantSide() ? me.marketId : '',
    merchantId: merchantSide() ? me.merchantId : '',
    marketName: '',
    merchantName: '',
    orderSn: '',
    channelPartner: '',
    frozenStatus: '',
    fundingChannels: '',
    applyStatus: '',
    bankCode: '',
    vin: '',
  })

export const ownerAndNumber = (): FilterMenu<LoanQuery>[] => [
  ownerMenu<LoanQuery>({ searchType: 1 }),
  { title: '订单号', fields: [{ key: 'orderSn', hint: '请输入订单号' }] },
]
