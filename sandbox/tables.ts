/** The sandbox server's records. They live in memory and start from their seed again after `resetTables`. */
const tables: { look: () => unknown; forget: () => void }[] = []
let isFilled = false

/** All at once, so that no past is made up later for what somebody has entered meanwhile. */
function fill() {
  isFilled = true
  for (const { look } of tables) look()
}

export class Table<T extends object> {
  #rows: T[] | undefined
  /** What has been entered since the start. */
  #entered = new Set<T>()

  constructor(
    readonly key: keyof T & string,
    private readonly seed: () => T[],
  ) {
    const forget = () => {
      this.#rows = undefined
      this.#entered.clear()
    }
    tables.push({ look: () => this.rows, forget })
  }

  get rows(): T[] {
    if (!isFilled) fill()
    return (this.#rows ??= this.seed())
  }

  find(id: unknown): T | undefined {
    return this.rows.find((row) => row[this.key] === id)
  }

  /** New records come first, as in most lists. */
  add(row: T): T {
    this.rows.unshift(row)
    this.#entered.add(row)
    return row
  }

  get entered(): T[] {
    return this.#entered.size ? this.rows.filter((row) => this.#entered.has(row)) : []
  }

  remove(row: T) {
    this.#rows = this.rows.filter((other) => other !== row)
  }
}

/** `table('id', () => [...])`: records told apart by the field named first, made with all others at the first look at any. */
export const table = <T extends object>(key: keyof T & string, seed: () => T[]) => new Table<T>(key, seed)

export function resetTables() {
  isFilled = false
  for (const { forget } of tables) forget()
}
