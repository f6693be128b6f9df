import { onShow, useOnTop } from '@/frame'

/** Runs at once while the user sees the page; a covered page runs once when it is shown again. */
export function whenShown(run: () => unknown) {
  const isOnTop = useOnTop()
  let waits = false
  onShow(() => {
    if (!waits) return
    waits = false
    void run()
  })
  return () => {
    if (isOnTop()) void run()
    else waits = true
  }
}
