import { type Ask, type Handler, refuse, told } from './ask'
import { inScope, type Who } from './rights'
import type { Table } from './tables'

type Field<T> = keyof T & string
/** Fields of the record, or `{ fieldOfTheQuery: 'fieldOfTheRecord' }` where the names differ. */
type Match<T> = (Field<T> | Record<string, Field<T>>)[]

/** How a query narrows the records. What it leaves empty does not. */
export interface Narrow<T> {
  /** Equal, or one of a quoted list ("'0','1'"). */
  same?: Match<T>
  /** The record's text ends so, whatever the case. */
  ending?: Match<T>
  containing?: Match<T>
  /** `{ createdAt: ['startTime', 'endTime'] }`: both ends belong to the span. */
  span?: { [K in Field<T>]?: [from: string, to: string] }
  also?: (row: T, ask: Ask) => boolean
  /** Whose records the user sees; without it those of his market, merchant or agency. */
  seen?: Who
}

/** A table, or rows that follow from others. */
type Rows<T extends object> = Pick<Table<T>, 'rows'>

interface Listing<T> extends Narrow<T> {
  order?: (ask: Ask) => ((a: T, b: T) => number) | undefined
  /** The record as the list gives it. */
  show?: (row: T, ask: Ask) => unknown
}

const isEmpty = (value: unknown) => value === undefined || value === null || value === ''
const text = (value: unknown) => String(value ?? '').toLowerCase()
/** The codes of a quoted list, or the one text. */
const codes = (value: unknown) => {
  const quoted = [...String(value).matchAll(/'([^']*)'/g)].map(([, code]) => code)
  return quoted.length ? quoted : [String(value)]
}

const tests = {
  same: (asked: unknown, held: unknown) => codes(asked).includes(String(held ?? '')),
  ending: (asked: unknown, held: unknown) => text(held).endsWith(text(asked)),
  containing: (asked: unknown, held: unknown) => text(held).includes(text(asked)),
}

/** Whether a search finds any of these, whatever the case. */
export const holdsText = (asked: unknown, ...held: unknown[]) => held.some((one) => tests.containing(asked, one))

/** The records that the user may see and the query asks for. */
export function narrowed<T extends object>(table: Rows<T>, narrow: Narrow<T>, ask: Ask): T[] {
  const { user, body } = ask
  // An empty list would say that the other market has nothing.
  if (!narrow.seen && !isEmpty(body.marketId) && !inScope(user, { marketId: body.marketId }))
    refuse('您没有权限查看该车市')
  const wanted: ((row: T) => boolean)[] = [(row) => (narrow.seen ?? inScope)(user, row)]
  for (const kind of ['same', 'ending', 'containing'] as const) {
    for (const match of narrow[kind] ?? [])
      for (const [asked, held] of Object.entries<Field<T>>(typeof match === 'string' ? { [match]: match } : match))
        if (!isEmpty(body[asked])) wanted.push((row) => tests[kind](body[asked], row[held]))
  }
  for (const [field, ends] of Object.entries(narrow.span ?? {})) {
    const [from, to] = (ends as [string, string]).map((end) => body[end] as string | null | undefined)
    const held = (row: T) => String(row[field as keyof T] ?? '')
    if (from) wanted.push((row) => held(row) >= from)
    if (to) wanted.push((row) => held(row) !== '' && held(row).slice(0, to.length) <= to)
  }
  const { also } = narrow
  if (also) wanted.push((row) => also(row, ask))
  return table.rows.filter((row) => wanted.every((test) => test(row)))
}

function rowsOf<T extends object>(table: Rows<T>, { order, show, ...narrow }: Listing<T>, ask: Ask) {
  const rows = narrowed(table, narrow, ask)
  const sort = order?.(ask)
  return { rows: sort ? rows.sort(sort) : rows, show: show ? (row: T) => show(row, ask) : (row: T) => row }
}

/** The part of the rows that `pageNum` and `pageSize` ask for, as every paged answer has it. */
export function page<T>(rows: T[], { pageNum, pageSize }: { pageNum?: unknown; pageSize?: unknown }) {
  const size = Number(pageSize) || 15
  const number = Number(pageNum) || 1
  const pages = Math.ceil(rows.length / size)
  const list = rows.slice((number - 1) * size, number * size)
  return { list, total: rows.length, pages, pageNum: number, pageSize: size, hasNextPage: number < pages }
}

/** A list by pages. */
export const paged =
  <T extends object>(table: Rows<T>, listing: Listing<T> = {}): Handler =>
  (ask) => {
    const { rows, show } = rowsOf(table, listing, ask)
    const answer = page(rows, ask.body)
    return { ...answer, list: answer.list.map(show) }
  }

/** A whole list. */
export const listed =
  <T extends object>(table: Rows<T>, listing: Listing<T> = {}): Handler =>
  (ask) => {
    const { rows, show } = rowsOf(table, listing, ask)
    return rows.map(show)
  }

/** Always the same answer. */
export const reply =
  (result: unknown = null): Handler =>
  () =>
    result

interface Rules<T> {
  /** The field of the body or path that holds the record's id: "id" or the record's own key if not told. */
  by?: string
  who?: Who
  /** A text when the call must be refused. */
  unless?: (row: T, ask: Ask) => string | false | null | undefined
  /** What else the call does. `before` is the record as it was. */
  then?: (row: T, ask: Ask, before: T) => void
  /** For the user, when it is done. */
  message?: string
}

/** The record that a call is about. Refuses when there is none that the user may see. */
export function found<T extends object>(table: Table<T>, { user, body, params }: Ask, by?: string): T {
  const given = { ...body, ...params }
  const row = table.find(by ? given[by] : (given.id ?? given[table.key]))
  return row && inScope(user, row) ? row : refuse('记录不存在')
}

function allowed<T extends object>(table: Table<T>, { by, who, unless }: Rules<T>, ask: Ask) {
  const row = found(table, ask, by)
  if (who && !who(ask.user, row)) refuse('您没有权限进行此操作')
  const reason = unless?.(row, ask)
  if (reason) refuse(reason)
  return row
}

const done = <T>({ then, message = '操作成功' }: Rules<T>, row: T, ask: Ask, before = row) => {
  then?.(row, ask, before)
  return told(message)
}

/** One record. */
export const one =
  <T extends object>(
    table: Table<T>,
    { show, ...rules }: Rules<T> & { show?: (row: T, ask: Ask) => unknown } = {},
  ): Handler =>
  (ask) => {
    const row = allowed(table, rules, ask)
    return show ? show(row, ask) : row
  }

/** Adds the record that is made of the call. */
export const add =
  <T extends object>(
    table: Table<T>,
    make: (ask: Ask) => T,
    rules: Pick<Rules<T>, 'who' | 'then' | 'message'> = {},
  ): Handler =>
  (ask) => {
    if (rules.who && !rules.who(ask.user)) refuse('您没有权限进行此操作')
    return done(rules, table.add(make(ask)), ask)
  }

/** Writes what the body holds into its record. */
export const change =
  <T extends object>(table: Table<T>, rules: Rules<T> = {}): Handler =>
  (ask) => {
    const row = allowed(table, rules, ask)
    const before = { ...row }
    const { [rules.by ?? 'id']: _, [table.key]: __, ...fields } = ask.body
    Object.assign(row, fields)
    return done(rules, row, ask, before)
  }

export const remove =
  <T extends object>(table: Table<T>, rules: Rules<T> = {}): Handler =>
  (ask) => {
    const row = allowed(table, rules, ask)
    table.remove(row)
    return done(rules, row, ask)
  }

type Steps<T> = { [K in keyof T]?: [from: T[K] | '*' | readonly T[K][], to: T[K]] }

/**
 * Takes a record from one state to another: `step(cars, { frozenStatus: ['0', '1'] }, { who: marketSide })`.
 * The state before may be a list, or "*" for any.
 */
export const step =
  <T extends object>(table: Table<T>, steps: Steps<T>, rules: Rules<T> = {}): Handler =>
  (ask) => {
    const row = allowed(table, rules, ask)
    const moves = Object.entries(steps) as [keyof T, [unknown, T[keyof T]]][]
    if (!moves.every(([field, [from]]) => from === '*' || [from].flat().includes(row[field])))
      refuse('当前状态不能进行此操作')
    const before = { ...row }
    for (const [field, [, to]] of moves) row[field] = to
    return done(rules, row, ask, before)
  }
