/** What let a car pass, as filter and as badge. */
export const TYPELIST = [
  ['1', '商品车', '商品车'],
  ['2', '道闸白名单', '白名单'],
  ['3', '临时访客', '临时访客'],
  ['4', '社会车辆', '社会车'],
  ['5', '月租车', '月租车'],
  ['6', '业务车', '业务车'],
  ['7', '整备车', '整备车'],
  ['8', '商户自用车', '商户自用车'],
] as const

/** Who opened the barrier. */
export const controlTypeList = [
  ['0', 'PDA开闸'],
  ['2', '扫码开闸'],
  ['1', '自动开闸'],
  ['3', '系统判断'],
] as const
export const openedBy = (code: string) => controlTypeList.find(([known]) => known === code)?.[1] ?? '-'
