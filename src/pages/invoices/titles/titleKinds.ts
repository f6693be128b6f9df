/** Other codes than those of an invoice's parties. */
export const TITLE_KINDS = [
  ['0', '个人'],
  ['2', '个体户'],
  ['1', '企业'],
] as const
