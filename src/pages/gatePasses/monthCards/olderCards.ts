import { WIDE_TYPES } from './cards'

export const dayOf = (time: string | null) => time?.slice(0, 10).replace(/-/g, '/') ?? ''
export const wideType = (type: string | null) => WIDE_TYPES.find(([code]) => code === type)?.[1] ?? '月租车（）'
