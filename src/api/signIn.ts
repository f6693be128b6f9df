import { storage } from '@/phone/storage'
import { get, post, request } from '@/server/request'
import type { UserRecord } from '@/store'

/** One account of a person who works in several markets. */
export interface MarketEntry {
  userId: string
  marketId: string
  marketName: string
  merchantName?: string | null
  realName?: string | null
  roleName?: string | null
}
export const sLoginInfo = post<{ username: string; sign: string }, MarketEntry[] | null>('/sys/sLoginInfo')

interface Token {
  Authentication: string
}
interface Credentials {
  username: string
  /** Encrypted with a key that is part of `date`. */
  password: string
  date: string
}
const cId = () => storage.get<string>('cid') ?? null
const signIn = post<Credentials & { cId: string | null }, Token>('/app/login/AUTH_SHOPAPP_LOGIN')
const signInAtMarket = post<Credentials & { cId: string | null; marketId: string; sign: string }, Token>(
  '/app/login/AUTH_SHOPAPP_SLOGIN',
)
export const login = (credentials: Credentials) => signIn({ ...credentials, cId: cId() })
export const sLogin = (credentials: Credentials & { marketId: string; sign: string }) =>
  signInAtMarket({ ...credentials, cId: cId() })
/** A token for another account of the same person. */
export const getLoginToken = post<{ userId: string }, Token>('/sys/getLoginToken')

export const getUserInfo = get<UserRecord | null, []>('/sys/user/getUserByToken')

export interface PermissionItem {
  perms: string
  /** 0 an entry, 2 a button. */
  type: number
}
export const getQx = get<PermissionItem[] | null, []>('/sys/menu/appNewNav')

/** Asks the maker to call back. */
export const register = post<{ captcha: string; name: string; phone: string; uuid: string }, null>(
  '/register/sendMail/send',
)

const sendSms = post<{ sendType: 1; sign: string; mobile: string }, null>('/verify/sendSms')
export const getVerifyCode = (ask: { sign: string; mobile: string }) => sendSms({ sendType: 1, ...ask })
export const forgotPassword = post<{ sign: string; mobile: string; code: string; password: string }, null>(
  '/sys/user/forgotPassword',
)

/** The record and the permissions behind a token that is not the session's yet. */
export function lookUpSession(token: string) {
  const ask = <T>(path: string) => request<T>(path, null, 'GET', { 'Os-Type': 'APP', Authentication: token })
  return Promise.all([
    ask<UserRecord | null>('/sys/user/getUserByToken'),
    ask<PermissionItem[] | null>('/sys/menu/appNewNav'),
  ])
}
