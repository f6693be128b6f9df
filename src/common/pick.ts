/** A record with what has changed in it. What comes empty keeps its old value. */
export const merged = <R extends object>(old: R, changed: Partial<R>): R => ({
  ...old,
  ...Object.fromEntries(Object.entries(changed).filter(([name, value]) => name in old && value)),
})

/** The fields that the record has, of those named. */
export const pick = (record: object, names: string) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => names.split(' ').includes(name)))
