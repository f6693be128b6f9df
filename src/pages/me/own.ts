import type { Component } from 'vue'

import {
  cliqueSelectClique,
  myAgency,
  myMarket,
  myMerchant,
  type OwnAgency,
  type OwnGroup,
  type OwnMarket,
  type OwnMerchant,
} from '@/api/sysUser'
import { useLatest } from '@/composables/useLatest'
import { storage } from '@/phone/storage'
import type { Reply } from '@/server/request'
import { type RoleCode, ROLES, somePower } from '@/session/power'
import { token } from '@/shared/signIn/session'
import type { Profile } from '@/store'
import Briefcase from '~icons/ph/briefcase-duotone'
import Buildings from '~icons/ph/buildings-duotone'
import SealCheck from '~icons/ph/seal-check-duotone'
import ShieldStar from '~icons/ph/shield-star-duotone'
import Storefront from '~icons/ph/storefront-duotone'
import Warehouse from '~icons/ph/warehouse-duotone'

/** Whom the user works for. Each side fills its own fields. */
export type Own = Partial<OwnMerchant & OwnAgency & OwnMarket & OwnGroup>
export type Side = 'merchant' | 'agency' | 'market' | 'group'

const SIDES: { side: Side; roles: readonly RoleCode[]; ask: () => Promise<Reply<Own | null> | undefined> }[] = [
  { side: 'merchant', roles: ROLES.merchant, ask: myMerchant },
  { side: 'agency', roles: ROLES.agency, ask: myAgency },
  { side: 'market', roles: ROLES.market, ask: myMarket },
  { side: 'group', roles: ROLES.group, ask: cliqueSelectClique },
]
const mine = () => SIDES.find(({ roles }) => somePower(roles))
/** Nothing for administrators, inspectors and large customers. */
export const sideOfUser = () => mine()?.side

/** The record of the merchant, agency, market or group that the user works for. */
export function useOwnRecord({ keepsPoints = false } = {}) {
  const asks = mine()?.ask
  const own = useLatest(async () => asks?.())
  async function load() {
    if (!asks) return
    const asked = token()
    const reply = await own.load()
    if (reply?.code !== 200 || token() !== asked) return
    // The points pages show them.
    if (keepsPoints && sideOfUser() === 'merchant') storage.set('availablePoints', reply.result?.availablePoints ?? 0)
  }
  return { own, load }
}

interface Face {
  roles: readonly RoleCode[]
  icon: Component
  line: (user: Profile, own: Own) => unknown
}
const FACES: Face[] = [
  { roles: ROLES.group, icon: Buildings, line: (user) => user.roleName },
  { roles: ROLES.merchant, icon: Storefront, line: (_, own) => own.merchantName },
  { roles: ROLES.market, icon: Warehouse, line: (_, own) => own.marketName },
  { roles: ROLES.agency, icon: Briefcase, line: (_, own) => own.marketName },
  { roles: ROLES.vip, icon: Storefront, line: (user) => user.marketName },
  { roles: ['admine'], icon: ShieldStar, line: () => '澜驭智慧车市系统' },
  { roles: ['inspector'], icon: SealCheck, line: (user) => user.marketName },
]
/** What stands for the user without a picture, and the line under his name. */
export function faceOf(user: Profile | null | undefined, own: Own | null | undefined) {
  const face = FACES.find(({ roles }) => somePower(roles))
  return { icon: face?.icon, line: String(face?.line(user ?? {}, own ?? {}) ?? '') }
}
