import { post } from '@/common/request'

/** Releases the pledge on the car. */
export const getCarById = post<{ carId: string }>('/pledge/getCarById')
