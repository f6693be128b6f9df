import { refuse } from './ask'

interface Happening<T> {
  /** In the drawer, as what somebody else does: "窗口开具发票". */
  title: string
  /** Whom or what it can happen to, for the person who tries the app. */
  among?: () => T[]
  /** Whom or what a text stands for that a test gives in the place of an id. */
  read?: (text: string) => T
  /** How the drawer names one of them. */
  text?: (record: T) => string
  /** Changes the sandbox's records; `refuse` tells why it cannot be. */
  act: (record: T) => unknown
}

const happenings = new Map<string, Happening<{ id: string }>>()

/** What other people and firms do, outside the app. Areas register theirs beside their calls. */
export function happening<T extends { id: string } = never>(name: string, what: Happening<T>) {
  happenings.set(name, what as unknown as Happening<{ id: string }>)
}

/** `happen('invoiceIssued', invoice.id)`; without an id it happens to the first that it can happen to. */
export function happen(name: string, id?: string) {
  const { among, read, act } = happenings.get(name) ?? refuse(`没有"${name}"`)
  const records = among?.() ?? []
  const record = id ? (records.find((one) => one.id === id) ?? read?.(id)) : records[0]
  if (among && !record) refuse('没有可以发生的记录')
  act(record!)
}

const SHOWN = 40
export const allHappenings = () =>
  [...happenings].map(([name, { title, among, text }]) => ({
    name,
    title,
    records: among?.()
      .slice(0, SHOWN)
      .map((record) => ({ id: record.id, text: text?.(record) ?? record.id })),
  }))
