/** The keys of the app's own panel, row by row. */
export const PROVINCE_KEYS = ['京津冀晋蒙辽吉黑沪苏', '浙皖闽赣鲁豫鄂湘粤桂', '琼渝川贵云藏陕甘青宁', '新港澳台']
export const LETTER_KEYS = ['1234567890', 'QWERTYUIOP', 'ASDFGHJKL', 'ZXCVBNM']
/** What the last place of a plate may hold beside letters and digits. */
export const LAST_PLATE_KEYS = '挂学警港澳使领临'

export const VIN_LENGTH = 17

/** A text that is typed with the panel, and where the next key goes. */
export interface Typing {
  text: string
  /** end: behind the text. cell: over one plate cell. caret: behind the character at `at`, -1 is the start. */
  mode: 'end' | 'cell' | 'caret'
  at: number
  limit: number
}

export function typeKey({ text, mode, at, limit }: Typing, key: string): Pick<Typing, 'text' | 'at'> {
  if (mode === 'cell') {
    const typed = text.slice(0, at) + key + text.slice(at + 1)
    return { text: typed, at: typed.length < limit ? at + 1 : at }
  }
  if (text.length >= limit) return { text, at }
  if (mode === 'end') return { text: text + key, at }
  return { text: text.slice(0, at + 1) + key + text.slice(at + 1), at: at + 1 }
}

export function typeBack({ text, mode, at }: Typing): Pick<Typing, 'text' | 'at'> {
  // A chosen cell is changed by typing over it; behind the last one there is nothing to type over.
  if (mode === 'cell') return at < text.length ? { text, at } : { text: text.slice(0, -1), at: Math.max(at - 1, 0) }
  if (mode === 'end') return { text: text.slice(0, -1), at }
  return at < 0 ? { text, at } : { text: text.slice(0, at) + text.slice(at + 1), at: at - 1 }
}

const HIGHEST = 9999.99
/** An amount in units of ten thousand yuan as it is typed: 0 to 9999.99 with two decimals. */
export function holdAmount(typed: string | number | null | undefined): string {
  const text = String(typed ?? '').replace(/^\./, '0.')
  const amount = Number(text)
  if (!(amount >= 0 && amount < 10000)) return String(HIGHEST)
  return /\.\d{3}/.test(text) ? String(Math.min(Number(amount.toFixed(2)), HIGHEST)) : text
}
