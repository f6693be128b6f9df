import dayjs from 'dayjs'
import { ref } from 'vue'

import { type AbnormalVisit, notAccessed, selectAbnormalByMany } from '@/api/gateManage'
import { retYMDFrontTime, retYMDLastSecond } from '@/common/dates'
import { loading, toast } from '@/frame'
import { storage } from '@/phone/storage'
import { resultOf } from '@/server/request'
import { me } from '@/session/me'

/** How many abnormal visits each user has seen. */
interface Seen {
  userId: string
  AccessedNum: number
}
const KEY = 'AccesseList'
const DAYS = 3

function seenBefore(): number {
  const userId = me.userId ?? ''
  const list = storage.get<Seen[]>(KEY) ?? []
  const own = list.find((entry) => entry.userId === userId)
  if (!own) storage.set(KEY, [...list, { userId, AccessedNum: 0 }])
  return own?.AccessedNum ?? 0
}
const keepSeen = (AccessedNum: number) =>
  storage.set(
    KEY,
    storage.get<Seen[]>(KEY)?.map((entry) => (entry.userId === me.userId ? { ...entry, AccessedNum } : entry)),
  )

/** Reminds of cars that broke a rule at the gates, until the user has looked at them. */
export function useGateVisits() {
  const unseen = ref(0)
  let total = 0

  async function count() {
    const result = resultOf(await notAccessed())
    if (result === undefined) return
    total = Math.max(0, result)
    unseen.value = Math.max(0, total - seenBefore())
  }

  /** The visits of the last days; they count as seen from now on. */
  async function look(): Promise<AbnormalVisit[]> {
    loading()
    const result = resultOf(
      await selectAbnormalByMany({ assignStartTime: retYMDFrontTime(DAYS), assignEndTime: retYMDLastSecond() }),
    )
    if (!result) return []
    if (!result.list.length) toast('暂无异常提醒')
    if (total > seenBefore()) {
      keepSeen(total)
      await count()
    }
    return result.list
  }

  return { unseen, count, look }
}
export const shortTime = (time: unknown) => (time ? dayjs(String(time)).format('MM-DD HH:mm') : '')
