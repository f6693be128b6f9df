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

export interface NumberRule {
  /** Decimals that it may have; any when absent. */
  places?: number
  highest?: number
}
/** A number as it is typed, without a sign. What is none leaves the former text as it was. */
export function holdNumber(typed: string, former: string, { places = Infinity, highest = Infinity }: NumberRule = {}) {
  // Copied amounts carry blanks and commas.
  const text = typed.replace(/[\s,，]/g, '').replace(/^\./, '0.')
  if (!/^\d*(\.\d*)?$/.test(text)) return former
  if (Number(text) > highest) return String(highest)
  const [, decimals] = text.split('.')
  const isLong = decimals !== undefined && (!places || decimals.length > places)
  return isLong ? String(Math.min(Number(Number(text).toFixed(places)), highest)) : text
}
/** An amount in units of ten thousand yuan. */
export const holdAmount = (typed: string, former: string) => holdNumber(typed, former, { places: 2, highest: 9999.99 })
