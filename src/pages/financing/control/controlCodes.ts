import type { ControlQuery } from '@/api/financeCompany'
import { states } from '@/common/codes'

/** Asks for all of them. */
export const ANY: ControlQuery = {
  marketId: '',
  marketName: '',
  merchantId: '',
  merchantName: '',
  vin: '',
  frozenStatus: '',
  startDate: '',
  endDate: '',
  financeCompanyId: '',
  financeCompanyName: '',
}

/** A record of a controlled car; filters have words of their own. */
export const CONTROL_STATES = states({
  0: ['已解冻', 'done'],
  1: ['已冻结', 'refused'],
  2: ['待冻结', 'waiting'],
  3: ['待解冻', 'notice'],
  4: ['已取消', 'idle'],
})
export const CONTROL_FILTER = [
  ['', '全部'],
  ['0', '正常'],
  ['1', '冻结'],
  ['2', '待冻结'],
  ['3', '待解冻'],
  ['4', '已取消'],
] as const
