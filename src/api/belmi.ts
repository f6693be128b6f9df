import { get } from '@/server/request'

const code = get<unknown, [id: string, kind: number]>('/belmi/qrCode')
/** Code 200: the merchant or agency has a verification code. */
export const qrCode = (id: string, kind = 0) => code(id, kind)

/** Code 200: the scanned text is a merchant code. */
export const getCode = get<unknown, [scanned: string]>('/belmi/getCode')
