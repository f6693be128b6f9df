import type { Check, useForm } from '@/composables/useForm'

import type { CarRecord } from './carRecord'
import { addToNewCar } from './draft'

type Form = Pick<ReturnType<typeof useForm<CarRecord>>, 'record' | 'wait' | 'coming' | 'check'>
type First = number | null | undefined

interface Late {
  pictures: Promise<{ fields: Partial<CarRecord>; first: First; isWhole: boolean }>
  check: Form['check']
}
let late: Late | undefined

/** The first page of an entry goes on, though some of its pictures are still on their way. */
export function passOn({ record, wait, coming, check }: Form, first: () => First) {
  const names = coming()
  async function come() {
    const isWhole = !(await wait.settled(true)).length
    const fields: Partial<CarRecord> = Object.fromEntries(names.map((name) => [name, record[name]]))
    addToNewCar(record.vin, fields, first())
    return { fields, first: first(), isWhole }
  }
  late = names.length ? { pictures: come(), check } : undefined
}

/** For the second page, which sends the car: its form waits for them. */
export function useLate(draft: { first?: unknown }) {
  const mine = late
  let isWhole = true
  /** One that has not come may be needed; the first page tells. */
  const checks: Check<CarRecord>[] = [[() => !isWhole && !mine!.check(), () => {}]]
  async function take(record: CarRecord) {
    const come = await mine!.pictures
    Object.assign(record, come.fields)
    draft.first = come.first ?? draft.first
    return (isWhole = come.isWhole)
  }
  return {
    checks,
    into: ({ record, wait }: Pick<Form, 'record' | 'wait'>) => void (mine && wait(take(record), 'coverUrl')),
  }
}
