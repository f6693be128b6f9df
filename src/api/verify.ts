import { post } from '@/server/request'

interface FaceCheck {
  sign: string
  metaInfo: unknown
  certName: string
  certNo: string
  invoiceId: string
  marketId: string
}
export const faceVerify = post<FaceCheck, { certifyId: string }>('/verify/faceVerify')
/** Code 200: the server has confirmed the face check of the order. */
export const faceVerifyMany = post<{ sign: string; invoiceId: string; certifyId: string; marketId: string }, unknown>(
  '/verify/faceVerifyMany',
)
