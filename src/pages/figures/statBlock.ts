import type { Answer, Cell, Page, Row, StatQuery } from '@/api/infoMarket'
import type { PageAsk, Reply } from '@/server/request'

export type { Answer, Cell, Page, Row, StatQuery }

/** One block of the data centre as data. */
export interface StatBlock {
  /** Without a period the market alone is sent. */
  period?: 'span' | 'month' | 'year'
  ask: (q: StatQuery) => Promise<Reply<Answer> | undefined>
  /** A second question: the screen does not wait for its answer. */
  aside?: (q: StatQuery) => Promise<Row>
  /** The screen, top to bottom; `view({})` is the screen of zeros. */
  view: (r: Answer, q: StatQuery, aside?: Row) => Part[]
  pages?: {
    title: string
    head: Head[]
    fields: string[]
    ask: (q: StatQuery & PageAsk) => Promise<Reply<Page> | undefined>
  }
}
export type Part = { title?: string; tip?: Tip } & (
  | { kind: 'tiles'; tiles: Tile[] }
  | { kind: 'ring'; items: Pair[]; unit: string; icon: string; colors?: string[]; tall?: true }
  | { kind: 'trend'; axis: string[]; lines: Line[] }
  /** percent: the values are rates. */
  | { kind: 'bars'; rows: Pair[]; percent?: true }
  | { kind: 'shares'; items: Pair[]; unit: string }
  | { kind: 'tabs'; tabs: [name: string, part: Part][] }
  /** years: the first cell is a date; grouped by year, never cut. whole: not cut either. */
  | { kind: 'table'; head: Head[]; rows: Cell[][]; years?: true; whole?: true }
)
export interface Tile {
  name: string
  value: number
  digits?: number
  unit?: string
  tip?: Tip
  /** A tap leads there. */
  open?: string
}
export interface Line {
  name: string
  unit?: string
  values: (number | null)[]
  dates?: string[]
}
/** null: not counted. */
export type Pair = [name: string, value: number | null]
export type Tip = 0 | 1 | 2 | 3
export type Head = string | [text: string, tip: Tip]
