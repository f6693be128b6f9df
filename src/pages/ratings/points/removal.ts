import {
  getBusManageById,
  getBusOfficeById,
  getUnBusManageById,
  getUnBusOfficeById,
  type MerchantPoints,
  type StaffPoints,
} from '@/api/business'
import type { Action } from '@/composables/useActions'
import { isThere } from '@/composables/useOnce'

const removal = {
  text: '删除记录',
  question: () => ({ title: '删除记录', text: '是否删除记录' }),
  done: '删除成功',
}
export const merchantRemoval: Action<MerchantPoints> = {
  ...removal,
  run: ({ id }) => getUnBusManageById({ id }),
  trace: ({ id }) => isThere(getBusManageById({ id })),
}
export const staffRemoval: Action<StaffPoints> = {
  ...removal,
  run: ({ id }) => getUnBusOfficeById({ id }),
  trace: ({ id }) => isThere(getBusOfficeById({ id })),
}
