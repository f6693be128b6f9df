import { post } from '@/server/request'

/** Orders an inspection by the outside service; `skuNo` is its product. */
const next = post<{ carId: string; skuNo: string; testSource: '0' }>('/chaboshi/chaboshinext')
export const chaboshiNext = (order: { carId: string; skuNo: string }) => next({ ...order, testSource: '0' })
