import { webAddress } from '@/common/webAddress'
import { config } from '@/config'

/** By the messenger's mini program, or on a page of the online payment service. */
export type PayWay = 'W06' | 'A01'
export const PAY_WAYS = [
  ['W06', '微信支付'],
  ['A01', '支付宝支付'],
] as const

/** How long a page for paying is good, from the time of the order. */
export const PAY_TIME = 300_000

/** How a payment has begun. */
export interface PaymentStart {
  /** The page on which it is paid. */
  payinfo?: string | null
  /** The order that it belongs to. */
  reqsn?: string | null
  retcode?: string | null
  retmsg?: string | null
}

/** Whole fen, as payments are asked for; nothing without a price. 0 is a price. */
export function fenOf(yuan: unknown) {
  if (yuan === undefined || yuan === null || String(yuan).trim() === '') return
  const fen = Math.round(Number(yuan) * 100)
  return fen >= 0 ? fen : undefined
}

/** The address if money may be paid there. The sandbox, which has no certificate, names its own without a host. */
export function payAddress(link?: string | null) {
  const server = import.meta.env.VITE_SANDBOX && new URL(config.baseUrlHead, location.href)
  const address = server && link?.startsWith('/') ? new URL(link, server).href : webAddress(link)
  if (!address) return ''
  const { protocol, origin } = new URL(address)
  return protocol === 'https:' || (server && origin === server.origin) ? address : ''
}
