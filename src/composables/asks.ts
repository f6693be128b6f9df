import type { City } from '@/common/cities'
import type { Question } from '@/frame'
import { laterLayer } from '@/frame/layers'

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

const askList = (title: string, list: readonly AskedRow[], isMore: boolean, options?: ListOptions) =>
  laterLayer<number[]>(import('@/components/asked/AskedList.vue'), {
    title,
    list: list.map((row) => ({ ...row })),
    isMore,
    ...options,
  })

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
export const chooseDate = (question: DateQuestion) =>
  laterLayer<string>(import('@/components/asked/AskedDate.vue'), question)

/** A city with its province. */
export const chooseCity = (question: { title?: string } & Partial<City> = {}) =>
  laterLayer<City>(import('@/components/asked/AskedCity.vue'), question)

export interface SpanQuestion {
  title?: string
  from?: string
  to?: string
  /** Longest span in days. */
  days?: number
}

/** The first and the last day of a period, taken from a calendar. */
export const chooseSpan = (question: SpanQuestion = {}) =>
  laterLayer<{ startDate: string; endDate: string }>(import('@/components/asked/AskedSpan.vue'), question)

export interface PasswordQuestion {
  /** Which way the money goes. */
  text?: string
  /** In yuan. */
  price?: number | string | null
  /** Runs with the password; the question closes then, unless it gives false. */
  act?: (password: string) => Promise<unknown>
}

/** The six digits of the trade password. They go into the call and nowhere else. */
export const askPassword = (question: PasswordQuestion = {}) =>
  laterLayer<string>(import('@/components/asked/AskedPassword.vue'), question)

/** A text whose second part stands out, mostly an amount. */
type Parts = { parts?: readonly [string, string, string] }

/** A question whose text carries marks, mostly one of the server. True when the user confirms. */
export async function askRich(question: Question & Parts) {
  return (await laterLayer<boolean>(import('@/components/asked/AskedRich.vue'), question)) === true
}

/** Which of two ways to go: true for "yes", false for "no", nothing when the user closes the question. */
export const askWay = (question: Question & Parts) =>
  laterLayer<boolean>(import('@/components/asked/AskedRich.vue'), { ...question, ways: true })
