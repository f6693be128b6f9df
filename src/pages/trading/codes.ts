import { type Codes, states } from '@/common/codes'

// The codes of dealers' orders. A purchase or a sale that the bank pays has other states than one of the online ledger.

export const BUY_STATES = {
  0: states({
    0: ['待付款', 'waiting'],
    1: ['付款中', 'notice'],
    2: ['付齐全款', 'done'],
    3: ['已取消', 'idle'],
  }),
  1: states({
    0: ['未提交', 'idle'],
    1: ['待收购', 'waiting'],
    2: ['在售', 'done'],
    3: ['待销售', 'notice'],
    4: ['已售', 'done'],
    5: ['已取消', 'idle'],
  }),
}
export const SELL_STATES = {
  0: states({
    0: ['待收款', 'waiting'],
    1: ['收款中', 'notice'],
    2: ['收齐全款', 'done'],
    3: ['已取消', 'idle'],
  }),
  1: states({
    0: ['未提交', 'idle'],
    1: ['待销售', 'waiting'],
    2: ['已售', 'done'],
    3: ['已取消', 'idle'],
  }),
}

/** How far the market's approval of an online order has come. */
export const BUY_AUDITS = states({
  A: ['已开票', 'done'],
  0: ['收购待审核', 'waiting'],
  1: ['通过收购', 'done'],
  2: ['驳回收购', 'refused'],
  3: ['保证金待收款', 'waiting'],
  4: ['保证金待付款', 'waiting'],
  5: ['保证金已付款', 'notice'],
  6: ['配资待审', 'waiting'],
  7: ['配资待付款', 'waiting'],
  8: ['驳回配资', 'refused'],
  9: ['配资已付款', 'notice'],
})
export const SELL_AUDITS = states({
  0: ['销售待审核', 'waiting'],
  1: ['通过销售', 'done'],
  2: ['驳回销售', 'refused'],
})

export const TRANSACTION_TYPES: Codes = [
  ['0', '定金+尾款'],
  ['1', '全款'],
  ['2', '签约+全款'],
  ['3', '按揭'],
]

export const COLLECTION_STATES = states({
  applied: ['待入金', 'waiting'],
  processing: ['入金处理中', 'notice'],
  failed: ['订单失效', 'idle'],
  succeeded: ['入金成功', 'done'],
  canceled: ['已撤销', 'idle'],
  refunding: ['退款处理中', 'notice'],
  refunded: ['已退款', 'idle'],
})
/** Money may still come to its account, or has. */
export const hasAccountNumber = (status?: string | null) => !!status && !['failed', 'canceled'].includes(status)

export const PAY_WAYS: Codes = [
  ['0', '全款'],
  ['1', '分次付款'],
]

// Of the sale that the bank pays. Some are stored by their names.
export const SALE_PAY_TYPES: Codes = [
  ['0', '全款'],
  ['1', '按揭'],
]
export const SALE_TYPES: Codes = [
  ['0', '零售'],
  ['1', '批发'],
  ['2', '中介'],
]
export const MORTGAGE_NUMS = ['12', '24', '36', '48', '60']
export const FIRST_PAY_PARTS: Codes = [10, 20, 30, 40, 50, 60, 70, 80, 90].map((part) => [String(part), `${part}%`])
export const TRANSFER_TYPES = ['本地过户', '本地转出']
/** Customer records hold the code, orders the name. */
export const CUSTOMER_SOURCES: Codes = [
  ['0', '网络集客'],
  ['1', '直接到店'],
  ['2', '朋友介绍'],
  ['3', '线下活动'],
  ['4', '主动开拓'],
  ['5', '老客户'],
  ['6', '其他'],
]

/** Orders of cars; the empty code stands for the server's own. */
export const SORTS: Codes = [
  ['', '默认排序'],
  ['1', '最晚入库'],
  ['2', '最早入库'],
  ['3', '价格最高'],
  ['4', '价格最低'],
  ['5', '车龄最短'],
  ['6', '里程最短'],
]
