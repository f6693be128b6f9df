import type { City } from '@/common/cities'
import { layer, type Question } from '@/frame'

/** A row of a list that is asked for, under the names that the server's lists carry. */
export interface AskedRow {
  lable: string
  checked?: boolean
  /** A note behind the text. */
  rightLable?: string | null
  rightLableColor?: string | null
  /** A small picture before the text. */
  img?: string
}

interface ListOptions {
  /** A tap is the answer, without "确定". */
  atOnce?: boolean
  /** Told at "确定" when nothing is marked. */
  none?: string
}

const askList = async (title: string, list: readonly AskedRow[], isMore: boolean, options?: ListOptions) => {
  const { default: AskedList } = await import('@/components/asked/AskedList.vue')
  return layer<number[]>(AskedList, { title, list: list.map((row) => ({ ...row })), isMore, ...options })
}

/** The chosen row; undefined when the user closed the list. */
export async function chooseRow<R extends AskedRow>(title: string, rows: readonly R[], options?: ListOptions) {
  const [index = -1] = (await askList(title, rows, false, options)) ?? []
  return rows[index]
}

/** The ticked rows, perhaps none; undefined when the user closed the list. */
export async function chooseRows<R extends AskedRow>(title: string, rows: readonly R[]) {
  const indexes = await askList(title, rows, true)
  return indexes?.map((index) => rows[index]!)
}

export interface DateQuestion {
  title?: string
  kind: 'month' | 'day' | 'minute' | 'second'
  /** Where the wheels start; now when it is empty. */
  value?: string | null
  from?: string
  to?: string
  /** What the date on the wheels would mean, told under them. */
  note?: (date: string) => string
}

/** A date as the server writes it: yyyy-MM, yyyy-MM-dd or with its time. */
export async function chooseDate(question: DateQuestion) {
  const { default: AskedDate } = await import('@/components/asked/AskedDate.vue')
  return layer<string>(AskedDate, question)
}

/** A city with its province. */
export async function chooseCity(question: { title?: string } & Partial<City> = {}) {
  const { default: AskedCity } = await import('@/components/asked/AskedCity.vue')
  return layer<City>(AskedCity, question)
}

export interface SpanQuestion {
  title?: string
  from?: string
  to?: string
  /** Longest span in days. */
  days?: number
}

/** The first and the last day of a period, taken from a calendar. */
export async function chooseSpan(question: SpanQuestion = {}) {
  const { default: AskedSpan } = await import('@/components/asked/AskedSpan.vue')
  return layer<{ startDate: string; endDate: string }>(AskedSpan, question)
}

export interface PasswordQuestion {
  /** Which way the money goes. */
  text?: string
  /** In yuan. */
  price?: number | string | null
  /** Runs with the password; the question closes then, unless it gives false. */
  act?: (password: string) => Promise<unknown>
}

/** The six digits of the trade password. They go into the call and nowhere else. */
export async function askPassword(question: PasswordQuestion = {}) {
  const { default: AskedPassword } = await import('@/components/asked/AskedPassword.vue')
  return layer<string>(AskedPassword, question)
}

/** A text whose second part stands out, mostly an amount. */
type Parts = { parts?: readonly [string, string, string] }

/** A question whose text carries marks, mostly one of the server. True when the user confirms. */
export async function askRich(question: Question & Parts) {
  const { default: AskedRich } = await import('@/components/asked/AskedRich.vue')
  return (await layer<boolean>(AskedRich, question)) === true
}

/** Which of two ways to go: true for "yes", false for "no", nothing when the user closes the question. */
export async function askWay(question: Question & Parts) {
  const { default: AskedRich } = await import('@/components/asked/AskedRich.vue')
  return layer<boolean>(AskedRich, { ...question, ways: true })
}
