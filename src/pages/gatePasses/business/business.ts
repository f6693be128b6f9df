/** When a business vehicle may pass. */
export const BUSINESS_TYPES = [
  ['0', '业务车（全天）'],
  ['1', '业务车（日间）'],
  ['2', '业务车（夜间）'],
] as const
export const businessType = (type: string | null) => BUSINESS_TYPES.find(([code]) => code === type)?.[1] ?? ''
