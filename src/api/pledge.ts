import { post } from '@/server/request'

/** Releases the pledge on the car. */
export const getCarById = post<{ carId: string }>('/pledge/getCarById')
