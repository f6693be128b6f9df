import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import dayjs from 'dayjs'

/** An id of 32 hexadecimal digits that is the same at every start. */
export const hexId = (...name: (string | number)[]) => bytesToHex(sha256(utf8ToBytes(name.join(' ')))).slice(0, 32)

let made = 0
/** An id for a record that a call has made. */
export const newId = () => hexId('new', Date.now(), ++made)

// The server writes the market's time, wherever it runs.
process.env.TZ = 'Asia/Shanghai'

export const TIME = 'YYYY-MM-DD HH:mm:ss'
export const now = () => dayjs().format(TIME)
export const today = () => dayjs().format('YYYY-MM-DD')
/** A time of day so many days ago (a negative number: ahead), as records hold it. Today's have all passed by now. */
export function daysAgo(days: number, hour = 10, minute = 0) {
  const day = dayjs().subtract(days, 'day')
  if (days) return day.hour(hour).minute(minute).second(0).format(TIME)
  const start = day.startOf('day')
  const passed = (hour * 60 + minute) / (24 * 60)
  return start.add(passed * day.diff(start)).format(TIME)
}
/** A negative number lies ahead. */
export const minutesAgo = (minutes: number) => dayjs().subtract(minutes, 'minute').format(TIME)
export const dayAgo = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD')

/** Chance that falls the same at every start: `dice('cars')` gives a source of its own to each kind of record. */
export function dice(name: string) {
  let state = parseInt(hexId(name).slice(0, 8), 16)
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    /** Between two numbers, both possible, with so many decimals. */
    number: (from: number, to: number, decimals = 0) =>
      decimals ? Number((from + next() * (to - from)).toFixed(decimals)) : from + Math.floor(next() * (to - from + 1)),
    pick: <T>(from: readonly T[]): T => from[Math.floor(next() * from.length)] as T,
    /** True so many times out of a hundred. */
    chance: (percent: number) => next() * 100 < percent,
  }
}

export type Dice = ReturnType<typeof dice>

// Where each letter begins among Chinese characters sorted by their sound.
const FIRST = [...'阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨它穵夕丫帀']
const LETTERS = [...'ABCDEFGHJKLMNOPQRSTWXYZ']
// Characters with two sounds that names use with the rarer one.
const OTHER_SOUND: Record<string, string> = { 重: 'C', 长: 'C', 厦: 'X', 六: 'L', 朝: 'C', 乐: 'L', 漯: 'L' }
const sounds = new Intl.Collator('zh-CN-u-co-pinyin')

/** The letter under which lists put a name; "#" without one. */
export function letterOf(name: string) {
  const first = name[0] ?? ''
  if (/[a-z]/i.test(first)) return first.toUpperCase()
  if (!/[\u4e00-\u9fa5]/.test(first)) return '#'
  const known = OTHER_SOUND[first]
  return known ?? LETTERS[FIRST.filter((start) => sounds.compare(start, first) <= 0).length - 1] ?? '#'
}

/** Rows under their letters, in the order of the alphabet. */
export function byLetter<T>(rows: readonly T[], name: (row: T) => string) {
  const groups = new Map<string, T[]>()
  for (const row of rows) {
    const letter = letterOf(name(row))
    groups.set(letter, [...(groups.get(letter) ?? []), row])
  }
  return [...groups].sort(([a], [b]) => (a === '#' ? 1 : b === '#' ? -1 : a.localeCompare(b)))
}
