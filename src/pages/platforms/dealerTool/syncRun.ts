import type { SyncRun } from '@/api/souche'

/** How far a run is. It ends with its last car, not at a rounded hundred percent. */
export function progressOf({ totalNum, repeatNum, falseNum, trueNum }: SyncRun) {
  const counted = repeatNum + falseNum + trueNum
  const done = counted >= totalNum
  return { done, percent: done ? 100 : Math.min(99, Math.round((counted / totalNum) * 100)) }
}
