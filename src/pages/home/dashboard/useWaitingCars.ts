import { onScopeDispose, shallowRef } from 'vue'

import { config } from '@/config'
import { onShow } from '@/frame'
import { getChuRuCar, lastWaiting, type WaitingCars } from '@/shared/menu/waitingCars'
import { token } from '@/shared/signIn/session'
import type { MarketService } from '@/store'

const NONE: WaitingCars = { daiRuKuNum: 0, daiChuKuNum: 0, daiShangNum: 0, linShiCheNum: 0 }

/** The market decides on something: entries, exits or the shelf ("0" means yes), or it binds cards at the entry. */
export const approves = (service?: MarketService | null) =>
  !!service &&
  (service.isCardOpen === '1' ||
    ['isInExamine', 'isOutExamine', 'isShelfExamine'].some((rule) => service[rule] === '0'))

/** The cars that wait for a decision: counted at first, then every few minutes until the home page goes. */
export function useWaitingCars(
  marketId: () => string | null,
  counted: () => void,
  { alert = true, every = config.durationTimeUpdate } = {},
) {
  const waiting = shallowRef(NONE)
  onShow(() => void (waiting.value = lastWaiting() ?? NONE))

  async function check() {
    const market = marketId()
    const counts = await getChuRuCar(alert, market)
    // Another market has been chosen meanwhile.
    if (!counts || market !== marketId()) return
    waiting.value = counts
    counted()
  }

  let timer: ReturnType<typeof setInterval> | undefined
  let gone = false
  onScopeDispose(() => {
    gone = true
    clearInterval(timer)
  })
  /** A first check that fails does not keep the next ones from running. */
  async function start() {
    if (token() && !gone) timer ??= setInterval(() => void check(), every)
    await check()
  }

  return { waiting, check, start }
}
