/**
 * Notes a record as it is when something is asked for it. The answer, whenever it comes, is written only into
 * fields that nobody has changed since.
 */
export function laterInto<T extends object>(record: T) {
  const before = { ...record }
  return (fields: Partial<T>) => {
    const names = (Object.keys(fields) as (keyof T)[]).filter((name) => record[name] === before[name])
    for (const name of names) record[name] = fields[name]!
  }
}
