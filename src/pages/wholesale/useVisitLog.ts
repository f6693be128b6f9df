import { onScopeDispose } from 'vue'

import { getGlobalRouteLabels, getGlobalRouteLastLabel } from '@/shared/menu/navigationLog'
import { type LoggedUse, setDailyLogNew } from '@/shared/menu/usageLog'

/** Logs what is done on a page, under the way that led there. That is known a moment after the page has opened. */
export function useVisitLog() {
  const timers = new Set<ReturnType<typeof setTimeout>>()
  onScopeDispose(() => timers.forEach(clearTimeout))
  return (use: Omit<LoggedUse, 'name' | 'title'>, carName?: string) => {
    const write = () => {
      const [labels, name] = [getGlobalRouteLabels(), getGlobalRouteLastLabel()]
      if (labels && name) setDailyLogNew({ ...use, name, title: carName ? `${labels}-${carName}` : labels })
    }
    timers.add(setTimeout(write, 400))
  }
}
