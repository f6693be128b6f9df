import { useApp } from './app'
import { useMeinfo } from './meinfo'
import { usePermissionState } from './permissionState'
import { useSellsystem } from './sellsystem'
import { useService } from './service'
import { useTabbar } from './tabbar'
import { useUser } from './user'
import { useUserinfo } from './userinfo'

export type { Profile } from './meinfo'
export type { Membership } from './sellsystem'
export type { MarketService, ParkingPayment } from './service'
export type { UserRecord } from './userinfo'
export { useApp, useMeinfo, usePermissionState, useSellsystem, useService, useTabbar, useUser, useUserinfo }

/** What pages reach as `$store`: module, then field. */
export const store = {
  get userinfo() {
    return useUserinfo()
  },
  get meinfo() {
    return useMeinfo()
  },
  get service() {
    return useService()
  },
  get sellsystem() {
    return useSellsystem()
  },
  get app() {
    return useApp()
  },
  get user() {
    return useUser()
  },
  get tabbar() {
    return useTabbar()
  },
  get permissionState() {
    return usePermissionState()
  },
}

/** At sign-out and market switch: the user's record goes, and the tab bar shows its placeholders. */
export function clearState() {
  useUserinfo().clearState()
  useTabbar().clearState()
}

/**
 * Before another account's home opens: nothing of the former merchant or market may stay,
 * or the next one pays from its account.
 */
export function forgetFormerAccount() {
  useSellsystem().$reset()
  useMeinfo().$reset()
  useService().setServiceDetailed({})
  useService().setPayConfig(null)
}
