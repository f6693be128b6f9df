import { serve } from '../serve'
import { counts } from './homeAppCount'

serve('/sellCount', {
  'POST getSellCountInfo': () => counts({ 收购订单: 18, 销售订单: 15, 待结算: 4, 本月交易额: 326.8 }),
})
