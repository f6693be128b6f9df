/** A code list, as [code, name] in the order in which filters offer them. */
export type Codes = readonly (readonly [code: string, name: string])[]

export const nameOf = (codes: Codes, code: unknown) => codes.find(([known]) => known === String(code))?.[1]

/** How a state shows as a tag. */
export interface State {
  label: string
  tone: 'done' | 'waiting' | 'refused' | 'notice' | 'idle'
}
type States = Record<string, State>
export const optionsOf = (states: States): Codes => Object.entries(states).map(([code, { label }]) => [code, label])
export const states = (table: Record<string, readonly [label: string, tone: State['tone']]>): States =>
  Object.fromEntries(Object.entries(table).map(([code, [label, tone]]) => [code, { label, tone }]))

/** Several codes as a filter takes them: '0','1'. */
export const quoted = (codes: readonly string[]) => codes.map((code) => `'${code}'`).join()
/** The codes in such a text; a single one may stand without its quotes. */
export const codesIn = (text: unknown) => (text ? String(text).replaceAll("'", '').split(',') : [])
