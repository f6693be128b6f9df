import { reLaunch } from '@/frame'
import { delectAllLocal } from '@/session/token'
import { clearState, forgetFormerAccount } from '@/store'

let leaving: Promise<void> | undefined
/** Every way out of an account, once however often it is tapped: only the remembered name at the sign-in stays. */
export const signOut = () => (leaving ??= leave().finally(() => (leaving = undefined)))

async function leave() {
  delectAllLocal()
  await reLaunch('/pages/home/login/login')
  clearState()
  forgetFormerAccount()
}
