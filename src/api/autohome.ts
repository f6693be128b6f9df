import { get } from '@/common/request'

/** Withdraws the car from the outside car portal. */
export const getSetCarShelf = get<unknown, [carId: string]>('/autohome/getSetCarShelf')
/** Marks it sold there. */
export const getSetsaled = get<unknown, [carId: string]>('/autohome/getSetsaled')
