import { type Options, pairs } from '@/composables/formRows'
import type { ReadField } from '@/pictures/reading'

type Key<T> = keyof T & string

/** The fields in which a record keeps who somebody is. */
export interface Identity<T> {
  name: Key<T>
  /** Of the identity card or of the business licence. */
  number: Key<T>
  address: Key<T>
  phone?: Key<T>
}

const keysOf = <T>({ name, number, address, phone }: Identity<T>) => [name, number, address, ...(phone ? [phone] : [])]

/** One side of a deal or an invoice: which fields of the record are its own. */
export interface Party<T> {
  /** How the rows call it: 卖方, 买方, 代办人. */
  word: string
  kind: Key<T>
  /** The first is a person, all others are companies. */
  kinds?: Options
  /** Pictures of the identity card and of the business licence. */
  front: Key<T>
  back: Key<T>
  licence: Key<T>
  person: Identity<T>
  company: Identity<T>
  /** What else is emptied with it, such as its account. */
  also?: readonly Key<T>[]
  /** By whose name the server reads its documents: 1 seller, 2 buyer (when absent), 3 agent. */
  state?: 1 | 2 | 3
  /** Where its pictures are stored; with the pictures of cars when absent. */
  address?: string
  /** What a reading fills in besides the identity. */
  fill?(found: Found, record: T): Partial<T>
}

export const KINDS: Options = [
  ['0', '个人'],
  ['1', '企业'],
]
export const isPerson = <T>(party: Party<T>, record: T) =>
  String(record[party.kind]) === String(pairs(party.kinds ?? KINDS)[0]![0])

/** What was read from a document, whoever owns it: `Name`, `IdNum`, `Address`, `Phone`, `Sex`, `Signing`… */
export type Found = Record<string, string | undefined>
export const foundIn = (reading: readonly ReadField[] | null): Found =>
  Object.fromEntries(
    (reading ?? []).flatMap(({ key, value }) =>
      value ? [[key.replace(/^(new|old|agency)(Master)?/, ''), value]] : [],
    ),
  )

/** What the reading of an identity card or a business licence writes into the record. */
export function fillFrom<T>(party: Party<T>, identity: Identity<T>, reading: readonly ReadField[], record: T) {
  const found = foundIn(reading)
  const { name, number, address, phone } = identity
  const fields = [
    [name, found.Name],
    [number, found.IdNum],
    [address, found.Address],
    [phone, found.Phone],
  ].filter(([key, value]) => key && value)
  return { ...(Object.fromEntries(fields) as Partial<T>), ...party.fill?.(found, record) }
}

/** All fields that belong to the party as the person or company that it is now. */
export function fieldsOf<T>(party: Party<T>, record: T): Key<T>[] {
  const person = isPerson(party, record)
  const pictures = person ? [party.front, party.back] : [party.licence]
  return [...pictures, ...keysOf(person ? party.person : party.company), ...(party.also ?? [])]
}
export const inUse = <T>(party: Party<T>, record: T) => fieldsOf(party, record).some((key) => record[key])

/** Each kind has fields of its own: a change of kind loses nothing. */
export const keepsBoth = <T>({ person, company }: Party<T>) =>
  !keysOf(person).some((key) => keysOf(company).includes(key))

export function clearParty<T>(party: Party<T>, record: T) {
  for (const key of fieldsOf(party, record)) record[key] = null as T[Key<T>]
}
