import { computed, onScopeDispose } from 'vue'

import { useTried } from '@/composables/useNextTry'
import { config } from '@/config'
import { type Chosen, getChuRuCar, lastWaiting } from '@/shared/menu/waitingCars'
import { token } from '@/shared/signIn/session'
import type { MarketService } from '@/store'

/** The market decides on something: entries, exits or the shelf ("0" means yes), or it binds cards at the entry. */
export const approves = (service?: MarketService | null) =>
  !!service &&
  (service.isCardOpen === '1' ||
    ['isInExamine', 'isOutExamine', 'isShelfExamine'].some((rule) => service[rule] === '0'))

/** The cars that wait for a decision: counted at first, then every few minutes until the home page goes. */
export function useWaitingCars(
  market: () => Chosen | undefined,
  { alert = true, every = config.durationTimeUpdate } = {},
) {
  const check = useTried(async () => (await getChuRuCar(alert, market())) ?? lastWaiting())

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

  return { waiting: computed(lastWaiting), check, start }
}
