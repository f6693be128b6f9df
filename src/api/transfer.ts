import { post } from '@/server/request'

import type { Answer, StatQuery } from './infoMarket'

const figures = (name: string) => post<StatQuery, Answer>(`/transfer/${name}`)

/** Transfers to other places by day and by city, and those from other places. */
export const getCarSourceByApp = figures('getCarSourceByApp')
export const getCarSourceByCity = figures('getCarSourceByCity')
export const getCarSourceShiftByApp = figures('getCarSourceShiftByApp')
