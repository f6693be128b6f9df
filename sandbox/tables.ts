/** The sandbox server's records. They live in memory and start from their seed again after `resetTables`. */
const tables: { forget: () => void }[] = []

export class Table<T extends object> {
  #rows: T[] | undefined

  constructor(
    readonly key: keyof T & string,
    private readonly seed: () => T[],
  ) {
    tables.push({ forget: () => (this.#rows = undefined) })
  }

  get rows(): T[] {
    return (this.#rows ??= this.seed())
  }

  find(id: unknown): T | undefined {
    return this.rows.find((row) => row[this.key] === id)
  }

  /** New records come first, as in most lists. */
  add(row: T): T {
    this.rows.unshift(row)
    return row
  }

  remove(row: T) {
    this.#rows = this.rows.filter((other) => other !== row)
  }
}

/** `table('id', () => [...])`: records told apart by the field named first, made at their first use. */
export const table = <T extends object>(key: keyof T & string, seed: () => T[]) => new Table<T>(key, seed)

export function resetTables() {
  for (const { forget } of tables) forget()
}
