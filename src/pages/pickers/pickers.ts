import { onUnmounted } from 'vue'

import { verifyFunc } from '@/common/checks'
import type { IndexGroup } from '@/components/list/IndexList.vue'
import { onHide, usePage } from '@/frame'

/** A search on the phone: the hits in one group without a letter, below the entry for all. Without a hit, nothing. */
export function searchGroups<Row>(groups: IndexGroup<Row>[], text: string, textOf: (row: Row) => unknown) {
  if (verifyFunc(text)) return groups
  const hits = groups
    .filter(({ letter }) => letter !== '*')
    .flatMap(({ rows }) => rows.filter((row) => String(textOf(row) ?? '').includes(text)))
  return hits.length ? [...groups.filter(({ letter }) => letter === '*'), { letter: '', rows: hits }] : []
}

/** Puts the cursor into the search field a moment after the list has come. */
export function useSearchFocus() {
  const page = usePage()
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  onHide(stop)
  onUnmounted(stop)
  return () => void (timer = setTimeout(page.focusSearch, 300))
}
