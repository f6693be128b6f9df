import { wan } from '../figures/common'
import { today } from '../make'
import { narrowed, serve } from '../serve'
import { dealerOrders } from './companyCar'
import { counts } from './homeAppCount'

serve('/sellCount', {
  'POST getSellCountInfo': (ask) => {
    const orders = narrowed(dealerOrders, { same: ['marketId', 'merchantId'] }, ask)
    const sales = orders.filter(({ orderType }) => orderType === '1')
    const paid = sales.filter(({ payFullDate }) => String(payFullDate).startsWith(today().slice(0, 7)))
    return counts({
      收购订单: orders.length - sales.length,
      销售订单: sales.length,
      待结算: sales.filter(
        ({ receivedPayment, transactionPrice }) => Number(receivedPayment) < Number(transactionPrice),
      ).length,
      本月交易额: wan(paid.reduce((sum, { transactionPrice }) => sum + Number(transactionPrice), 0)),
    })
  },
})
