import { wan } from '../figures/common'
import { today } from '../make'
import { bankDeals, onlineDeals } from '../records/deals'
import { narrowed, serve } from '../serve'
import { counts } from './homeAppCount'

serve('/sellCount', {
  'POST getSellCountInfo': (ask) => {
    const narrow = { same: ['marketId' as const, 'merchantId' as const] }
    const orders = [...narrowed(bankDeals, narrow, ask), ...narrowed(onlineDeals, narrow, ask)]
    const sales = orders.filter(({ orderType }) => orderType === '1')
    const paid = sales.filter(({ payFullDate, salesTime, sellCarStatus }) =>
      String(payFullDate ?? (sellCarStatus === '2' && salesTime)).startsWith(today().slice(0, 7)),
    )
    return counts({
      收购订单: orders.length - sales.length,
      销售订单: sales.length,
      待结算: sales.filter(
        ({ saleOrderStatus, sellCarStatus, buySettleStatus }) =>
          (saleOrderStatus === '2' || sellCarStatus === '2') && buySettleStatus !== '1',
      ).length,
      本月交易额: wan(
        paid.reduce((sum, { finalPrice, transactionPrice }) => sum + Number(finalPrice ?? transactionPrice), 0),
      ),
    })
  },
})
