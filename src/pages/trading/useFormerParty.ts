import { watch } from 'vue'

import { fieldsOf, isPerson, type Party } from '@/shared/party/party'

const WHOLE = 18

/**
 * Who is typed over somebody else takes nothing over from him: once name and whole number are another's, address,
 * phone and pictures go, unless they were entered anew. One of the two alone may be a correction, which loses nothing.
 */
export function useFormerParty<T extends object>(party: Party<T>, record: T) {
  type Key = keyof T & string
  const present = () => {
    const identity = isPerson(party, record) ? party.person : party.company
    const keys = fieldsOf(party, record)
    return {
      kind: record[party.kind],
      name: record[identity.name],
      number: record[identity.number],
      others: keys.filter((key) => key !== identity.name && key !== identity.number),
      fields: Object.fromEntries(keys.map((key) => [key, record[key]])) as Record<Key, unknown>,
    }
  }
  let former: ReturnType<typeof present> | undefined
  watch(
    present,
    (now) => {
      if (former?.kind !== now.kind) former = undefined
      if (!now.name || String(now.number ?? '').length !== WHOLE) return
      const changed = former ? Number(former.name !== now.name) + Number(former.number !== now.number) : 0
      if (changed === 1) return
      const left = changed ? now.others.filter((key) => now.fields[key] === former!.fields[key]) : []
      former = now
      for (const key of left) Object.assign(record, { [key]: null })
    },
    { immediate: true },
  )
}
