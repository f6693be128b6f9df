import { ask } from '@/frame'

import type { Tip } from './statBlock'

/** What a figure counts. */
const FORMULAS = [
  '过户量 = 开票订单 + 外票过户',
  '商户过户量=已匹配商户开票订单+已匹配商户外票过户',
  '商户过户量=本月已匹配商户开票订单+本月已匹配商户外票过户',
  '过户量 = 本月开票订单 + 本月外票过户',
]
export const showTip = (tip: Tip) => ask({ title: '提示', text: FORMULAS[tip], yes: '关闭', no: null })
