import { reLaunch } from '@/frame'
import { clearState, forgetFormerAccount } from '@/store'

import { delectAllLocal } from './sessionKeys'

/** Every way out of an account: nothing of it stays but the remembered name at the sign-in. */
export async function signOut() {
  delectAllLocal()
  await reLaunch('/pages/home/login/login')
  clearState()
  forgetFormerAccount()
}
