import { refuse } from './ask'
import { newId } from './make'
import { table } from './tables'

/** A live face check that was begun for an order, and what has been seen of it. */
interface FaceCheck {
  certifyId: string
  invoiceId: string
  seen: 'passed' | 'failed' | 'left'
}
const checks = table<FaceCheck>('certifyId', () => [])

export const beginFaceCheck = (invoiceId: string) =>
  checks.add({ certifyId: newId(), invoiceId, seen: 'passed' }).certifyId

/** The service that judges the pictures hears from the phone how it went; 1003 is a check that was left. */
export function seeFace(certifyId: string, code: number) {
  const check = checks.find(certifyId)
  if (check) check.seen = code === 1000 ? 'passed' : code === 1003 ? 'left' : 'failed'
}

/** A check counts once, and for its own order alone. */
export function endFaceCheck(certifyId: unknown, invoiceId: unknown) {
  const check = checks.find(certifyId)
  if (check?.invoiceId !== invoiceId) refuse('人脸认证未通过')
  checks.remove(check!)
  return check!.seen
}
