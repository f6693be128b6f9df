/**
 * Notes a record as it is when something is asked for it. Of an answer, whenever it comes, it leaves only the
 * fields that nobody has changed since.
 */
export function untouched<T extends object>(record: T) {
  const before = { ...record }
  return (fields: Partial<T>) =>
    Object.fromEntries(
      Object.entries(fields).filter(([name]) => record[name as keyof T] === before[name as keyof T]),
    ) as Partial<T>
}

/** The same, written into the record at once. */
export function laterInto<T extends object>(record: T) {
  const free = untouched(record)
  return (fields: Partial<T>) => void Object.assign(record, free(fields))
}
